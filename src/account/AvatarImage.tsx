import { type ImageContentFit } from 'expo-image';
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Picture } from '@/kit/controls/Picture';
import { useLostPicture } from '@/kit/controls/useLostPicture';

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

/** SVG addresses that were drawn before: their fallback doesn't flash up. */
const drawn = new Set<string>();

export function AvatarImage({ uri, size, style, contentFit = 'cover', transition = 200, fallback = null }: Props) {
  const address = uri?.trim();
  if (!address) return fallback;
  const picture = isSvg(address) ? ({ contentFit: 'contain' } as const) : { contentFit, transition };
  return (
    <View style={[{ width: size, height: size }, styles.box, style]}>
      {/* The key keeps the picture of one address from showing under the next. */}
      <AvatarPicture key={address} address={address} fallback={fallback} {...picture} />
    </View>
  );
}

type PictureProps = Pick<Props, 'contentFit' | 'transition' | 'fallback'> & { readonly address: string };

/** An SVG comes from another player, so it is rendered as an image and never parsed into our markup. */
function AvatarPicture({ address, fallback, ...picture }: PictureProps) {
  const [isDrawn, setIsDrawn] = useState(drawn.has(address));
  const { isLost, onError } = useLostPicture(address);

  function onLoad() {
    if (isSvg(address)) drawn.add(address);
    setIsDrawn(true);
  }

  return (
    <>
      {isLost || (!isDrawn && isSvg(address)) ? fallback : null}
      {isLost ? null : (
        <Picture {...picture} source={address} onLoad={onLoad} onError={onError} style={StyleSheet.absoluteFill} />
      )}
    </>
  );
}

function isSvg(address: string): boolean {
  const path = (address.split('?')[0] ?? '').toLowerCase();
  return path.endsWith('.svg') || path.includes('/svg');
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' } });
