import type { ImageContentFit, ImageStyle } from 'expo-image';
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type DimensionValue, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';

import { Picture } from '@/kit/controls/Picture';

import { localArtFor, localTwinFor } from './shippedArt';

type Props = {
  /** An art address; none shows the fallback. */
  readonly uri: string | null | undefined;
  readonly width: DimensionValue;
  readonly height: DimensionValue;
  /** Drawn while there is no picture. */
  readonly fallback?: ReactNode;
  readonly contentFit?: ImageContentFit;
  readonly tintColor?: string;
  readonly style?: StyleProp<ViewStyle>;
  readonly imageStyle?: StyleProp<ImageStyle>;
  readonly recyclingKey?: string;
  readonly pointerEvents?: ViewProps['pointerEvents'];
  readonly showFallbackWhileLoading?: boolean;
  /** Milliseconds in which the picture fades in. */
  readonly transition?: number;
  /** Once for a scene's small twin, once for the picture itself. */
  readonly onLoaded?: (uri: string) => void;
};

/** A piece of game art: what ships with the app at once, what the content host has over it. */
export function ArtImage({
  uri,
  width,
  height,
  fallback,
  contentFit = 'contain',
  tintColor,
  style,
  imageStyle,
  recyclingKey,
  pointerEvents,
  showFallbackWhileLoading = true,
  transition = 140,
  onLoaded,
}: Props) {
  const [loadedUri, setLoadedUri] = useState<string | null>(null);
  const [failedUri, setFailedUri] = useState<string | null>(null);
  // A view that shows one picture after another tries each of them anew.
  if (failedUri !== null && failedUri !== uri) setFailedUri(null);
  const twin = uri ? localTwinFor(uri) : null;
  const hasFailed = Boolean(uri) && failedUri === uri;
  const isWaiting = showFallbackWhileLoading && loadedUri !== uri;
  const needsFallback = !uri || (twin === null && (hasFailed || isWaiting));
  const imageProps = {
    contentFit,
    tintColor,
    pointerEvents: 'none' as const,
    style: [StyleSheet.absoluteFill, imageStyle],
  };

  return (
    <View pointerEvents={pointerEvents} style={[{ width, height }, style]}>
      {needsFallback && fallback ? (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          {fallback}
        </View>
      ) : null}
      {uri && twin !== null ? <Picture {...imageProps} source={twin} onLoad={() => onLoaded?.(uri)} /> : null}
      {uri && !hasFailed ? (
        <Picture
          {...imageProps}
          cachePolicy="memory-disk"
          recyclingKey={recyclingKey}
          source={localArtFor(uri) ?? uri}
          transition={transition}
          onError={() => setFailedUri(uri)}
          onLoad={() => {
            if (showFallbackWhileLoading) setLoadedUri(uri);
            onLoaded?.(uri);
          }}
        />
      ) : null}
    </View>
  );
}
