import type { ImageContentFit, ImageStyle } from 'expo-image';
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type DimensionValue, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';

import { Picture } from '@/kit/controls/Picture';

import { localArtFor, localTwinFor } from './shippedArt';

type Props = {
  /** The picture's URL; without one the fallback is shown. */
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
  /** Called when the picture has loaded, and also when a scene's low-resolution twin has. */
  readonly onLoaded?: (uri: string) => void;
};

/** One piece of game art. A bundled copy shows at once; the picture from the content host is drawn over it. */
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
  // Forget a failure when the URL changes, so that a reused view retries that URL later.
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
