/*
 * Shows runner strips whose frames are separate pictures. The frames of the recent strips lie
 * stacked in one box, and a new pose within them only changes which picture is opaque. Load events
 * and readiness callbacks feed two lists, from which each render picks its frame.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { ArtImage } from '@/play/art/ArtImage';
import { ensureArtReady, isArtReady, markArtReady } from '@/play/art/artReadiness';

import type { LayerProps } from './SheetLayers';
import { buildUris, chooseFrame, type Strip } from './strips';

const MAX_WARM_FRAMES = 64;

/** The strips that have no sheet: one picture for each frame, all mounted and one of them visible. */
export function FrameLayers({ wanted, recent, warm, width, height, fallback }: LayerProps) {
  const [loaded, setLoaded] = useState<readonly string[]>([]);
  const [ready, setReady] = useState<readonly string[]>([]);
  const uris = urisOf(recent);
  // The array is new at each render, so the effect depends on its text instead and runs again only
  // when an address changes. With no strips the text is empty, which splits into one empty entry;
  // the loop skips it.
  const uriLines = uris.join('\n');

  useEffect(() => {
    // Keeps a late callback from setting state after the strips changed or the layer unmounted.
    let isCurrent = true;
    for (const url of uriLines.split('\n')) {
      if (url && !isArtReady(url)) ensureArtReady(url, () => isCurrent && setReady((known) => [...known, url]));
    }
    return () => {
      isCurrent = false;
    };
  }, [uriLines]);

  function onLoaded(url: string): void {
    markArtReady(url);
    setLoaded((known) => (known.includes(url) ? known : [...known, url]));
  }

  // Pictures that loaded in this layer come first, then those known to be ready elsewhere. If
  // neither gives a frame, the fallback shows.
  const shown = wanted
    ? (chooseFrame(recent, wanted.position, (url) => loaded.includes(url)) ??
      chooseFrame(recent, wanted.position, (url) => ready.includes(url) || isArtReady(url)))
    : undefined;
  // Loaded pictures leave this list, so the next ones move up under the limit: of 100 warm frames
  // 64 mount first, and each that loads makes room for another.
  const warming = wanted ? urisOf(warm).filter((url) => !loaded.includes(url)) : [];
  return (
    <>
      {wanted && !shown ? fallback : null}
      {[...new Set([...uris, ...warming.slice(0, MAX_WARM_FRAMES)])].map((uri) => (
        <SpriteFrame height={height} isShown={uri === shown} key={uri} onLoaded={onLoaded} uri={uri} width={width} />
      ))}
    </>
  );
}

type FrameProps = Pick<LayerProps, 'width' | 'height'> & {
  readonly uri: string;
  readonly isShown: boolean;
  readonly onLoaded: (uri: string) => void;
};

function SpriteFrame({ isShown, ...image }: FrameProps) {
  return (
    <ArtImage
      {...image}
      showFallbackWhileLoading={false}
      style={[StyleSheet.absoluteFill, { opacity: isShown ? 1 : 0 }]}
      transition={0}
    />
  );
}

function urisOf(strips: readonly Strip[]): string[] {
  return strips.flatMap(({ family, frames }) => buildUris(family, frames));
}
