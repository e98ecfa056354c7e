import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { Gradient } from '@/kit/controls/Gradient';
import { Picture } from '@/kit/controls/Picture';
import { useLostPicture } from '@/kit/controls/useLostPicture';
import type { AppThemeGradients } from '@/kit/theme/themeGradients';
import { space } from '@/kit/theme/tokens';

type Props = {
  readonly uri: string | null | undefined;
  readonly height: number;
  /** Shows while there is no picture. */
  readonly gradient?: ComponentProps<typeof Gradient>['colors'];
  readonly scrim?: keyof AppThemeGradients;
  readonly style?: StyleProp<ViewStyle>;
  /** Badges or a title, over the scrim. */
  readonly children?: ReactNode;
};

/** The cover of a game or a tournament, darkened towards its foot. */
export function CoverImage({ uri, height, gradient = 'primaryHero', scrim = 'cardScrim', style, children }: Props) {
  const { isLost, onError } = useLostPicture(uri);
  return (
    <Gradient colors={gradient} style={[styles.cover, { height }, style]}>
      {uri && !isLost ? (
        <Picture source={uri} recyclingKey={uri} transition={150} onError={onError} style={StyleSheet.absoluteFill} />
      ) : null}
      <Gradient
        colors={scrim}
        direction="down"
        style={[StyleSheet.absoluteFill, scrim === 'cardScrim' && styles.foot]}
      />
      {children}
    </Gradient>
  );
}

const styles = StyleSheet.create({
  cover: { padding: space.md, overflow: 'hidden' },
  // Only a scrim that starts clear can begin half way down without an edge.
  foot: { top: '45%' },
});
