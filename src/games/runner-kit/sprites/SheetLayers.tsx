import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { ArtImage } from '@/play/art/ArtImage';
import { charArt } from '@/play/art/gameArt';
import { runnerFrameIds } from '@/play/art/runnerFrames';

import { AtlasSprite } from './AtlasSprite';
import { atlasCellFor, spriteAtlasFor } from './spriteAtlases';
import type { Strip, StripFrame } from './strips';

export type LayerProps = {
  /** The frame to show; null when the other kind of layer shows it. */
  readonly wanted: StripFrame | null;
  /** Oldest first. */
  readonly recent: readonly Strip[];
  readonly warm: readonly Strip[];
  readonly width: number;
  readonly height: number;
  readonly fallback: ReactNode;
};

type Props = LayerProps & {
  /** Moves through the wanted strip without a render. */
  readonly step: SharedValue<number> | null;
};

/** The strips that have a sheet. A sheet that is still loading leaves the one before it on screen. */
export function SheetLayers({ wanted, step, recent, warm, width, height, fallback }: Props) {
  const [painted, setPainted] = useState<readonly string[]>([]);
  const onPainted = (family: string) => setPainted((known) => (known.includes(family) ? known : [...known, family]));
  const mounted = mountedFamilies(recent, warm, painted);
  const lastPainted = [...recent].reverse().find(({ family }) => painted.includes(family));
  const shown = wanted && (lastPainted ?? wanted).family;

  return (
    <>
      {wanted && painted.length === 0 ? (
        <ArtImage
          fallback={fallback}
          height={height}
          style={StyleSheet.absoluteFill}
          uri={placeholderOf(wanted)}
          width={width}
        />
      ) : null}
      {mounted.map((family) => {
        const atlas = spriteAtlasFor(family);
        if (!atlas) return null;
        const isMoving = family === wanted?.family && painted.includes(family);
        const ids = isMoving ? runnerFrameIds(family, wanted.frames) : [];
        return (
          <AtlasSprite
            atlas={atlas}
            cells={(step ? ids : ids.slice(wanted?.position)).map((id) => Math.max(0, atlasCellFor(atlas, id)))}
            family={family}
            height={height}
            isShown={family === shown}
            key={family}
            onPainted={onPainted}
            step={isMoving ? step : null}
            width={width}
          />
        );
      })}
    </>
  );
}

/**
 * Sheets warm one at a time and then stay mounted: a sheet that was mounted anew for its first jump would be blank
 * while it decodes. The order is fixed for the same reason, since a view that moves in its list is attached anew.
 */
function mountedFamilies(recent: readonly Strip[], warm: readonly Strip[], painted: readonly string[]): string[] {
  const loading = warm.findIndex(({ family }) => !painted.includes(family));
  const strips = [...recent, ...(loading < 0 ? warm : warm.slice(0, loading + 1))];
  return [...new Set(strips.map(({ family }) => family))].sort();
}

function placeholderOf({ family, frames }: Strip): string | null {
  return charArt(frames > 1 ? `${family}-${runnerFrameIds(family, frames)[0]}` : `${family.split('-')[0]}-hero`);
}
