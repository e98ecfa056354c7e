import { type ImageContentFit } from 'expo-image';
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Picture } from '@/kit/controls/Picture';

type Props = {
  readonly uri?: string | null;
  readonly size: number;
  readonly style?: StyleProp<ViewStyle>;
  readonly contentFit?: ImageContentFit;
  /** Fade-in in ms. */
  readonly transition?: number;
  /** Shows while there is no picture to draw. */
  readonly fallback?: ReactNode;
};

/** Whether an SVG address could be drawn; one that couldn't is not asked for again while the app runs. */
const drawable = new Map<string, boolean>();

export function AvatarImage({ uri, size, style, contentFit = 'cover', transition = 200, fallback = null }: Props) {
  const address = uri?.trim();
  if (!address) return fallback;
  const box = { width: size, height: size };
  if (!isSvg(address)) {
    return (
      <View style={[box, styles.box, style]}>
        <Picture source={address} contentFit={contentFit} transition={transition} style={box} />
      </View>
    );
  }
  return (
    <View style={[box, styles.box, style]}>
      {/* The key keeps the picture of one address from showing under the next. */}
      <SvgPicture key={address} address={address} size={size} fallback={fallback} />
    </View>
  );
}

/** The SVG comes from another player, so it is rendered as an image and never parsed into our markup. */
function SvgPicture({
  address,
  size,
  fallback,
}: {
  readonly address: string;
  readonly size: number;
  readonly fallback: ReactNode;
}) {
  const [isDrawn, setDrawn] = useState(drawable.get(address));

  function settle(drawn: boolean) {
    drawable.set(address, drawn);
    setDrawn(drawn);
  }

  return (
    <>
      {isDrawn ? null : fallback}
      {isDrawn === false ? null : (
        <Picture
          source={address}
          contentFit="contain"
          onLoad={() => settle(true)}
          onError={() => settle(false)}
          style={[StyleSheet.absoluteFill, { width: size, height: size }]}
        />
      )}
    </>
  );
}

function isSvg(address: string): boolean {
  const path = (address.split('?')[0] ?? '').toLowerCase();
  return path.endsWith('.svg') || path.includes('/svg');
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' } });
