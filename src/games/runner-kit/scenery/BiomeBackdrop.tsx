/*
 * Turns a biome number into a scene url and stacks at most two layers: the last scene that
 * finished fading in, and the current one above it. A layer starts its fade when its art has
 * loaded, and reports back through `onShown` when the fade time is over. That report makes it the
 * bottom layer and drops the old one. The scene after the current one is requested ahead of time.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { ArtImage } from '@/play/art/ArtImage';
import { ensureArtReady } from '@/play/art/artReadiness';
import { RUNNER_BIOME_COUNT, sceneArt, tieredScene } from '@/play/art/gameArt';

type Props = {
  readonly slug: string;
  /** From 0; the scenes repeat. */
  readonly biome: number;
  readonly variants?: number;
  /** A colour behind the scenes. */
  readonly ground?: string;
};

const FADE_MS = 650;

/** The scene behind a runner. A new one fades in over the last one that was fully shown. */
export function BiomeBackdrop({ slug, biome, variants = RUNNER_BIOME_COUNT, ground }: Props) {
  const count = Math.max(1, variants);
  // Scenes count from 1, and negative biomes use the first: with 8 variants, biome 7 gives 8,
  // biome 9 gives 2 and -3 gives 1.
  const number = (Math.max(0, biome) % count) + 1;
  const current = sceneUrl(slug, number);
  const next = sceneUrl(slug, (number % count) + 1);
  const [shown, setShown] = useState<string | null>(null);
  useEffect(() => {
    // With a single variant the next scene is the current one, so there is nothing to fetch.
    if (next && next !== current) ensureArtReady(next, () => undefined);
  }, [next, current]);

  // The Set merges both entries once the current scene is the shown one. Because layers are keyed
  // by uri, the surviving one stays mounted and keeps its opacity.
  const layers = current ? [...new Set([shown ?? current, current])] : [];
  return (
    <View aria-hidden pointerEvents="none" style={[StyleSheet.absoluteFill, { backgroundColor: ground }]}>
      {layers.map((uri, index) => (
        <SceneLayer isFirst={index === 0} key={uri} onShown={setShown} uri={uri} />
      ))}
    </View>
  );
}

type LayerProps = { readonly uri: string; readonly isFirst: boolean; readonly onShown: (uri: string) => void };

function SceneLayer({ uri, isFirst, onShown }: LayerProps) {
  // Read at mount only: a bottom layer starts opaque, while one above starts clear and stays so
  // until its art has loaded.
  const opacity = useSharedValue(isFirst ? 1 : 0);
  const [isLoaded, setLoaded] = useState(false);
  useEffect(() => {
    if (!isLoaded) return undefined;
    opacity.set(withTiming(1, { duration: FADE_MS, easing: Easing.out(Easing.quad) }));
    const faded = setTimeout(() => onShown(uri), FADE_MS);
    // A layer replaced in mid-fade must not report itself as shown later.
    return () => {
      clearTimeout(faded);
      cancelAll(opacity);
    };
  }, [isLoaded, opacity, onShown, uri]);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  return (
    <Animated.View style={[StyleSheet.absoluteFill, fading]}>
      <ArtImage
        contentFit="cover"
        height="100%"
        onLoaded={() => setLoaded(true)}
        showFallbackWhileLoading={false}
        transition={0}
        uri={uri}
        width="100%"
      />
    </Animated.View>
  );
}

function sceneUrl(slug: string, number: number): string | null {
  return sceneArt(tieredScene(`${slug}-scene-${number}`));
}
