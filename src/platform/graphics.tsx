import { GLView } from 'expo-gl';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

type Trial = { readonly end: (canDraw: boolean) => void };

/** A phone that takes longer to give a context counts as capable, and is tried again when a game asks the next time. */
const TRIAL_MS = 3000;

let answer: Promise<boolean> | undefined;
let show: ((trial: Trial | null) => void) | undefined;

/**
 * Whether this device can draw the 3D games, tried once on a graphics context of its own. A phone with OpenGL ES 2 gives
 * one that lacks 3D textures, which the scenes need.
 */
export async function canDraw3d(): Promise<boolean> {
  if (!show) return true;
  answer ??= new Promise((resolve) => {
    const timer = setTimeout(() => {
      answer = undefined;
      end(true);
    }, TRIAL_MS);
    function end(canDraw: boolean): void {
      clearTimeout(timer);
      show?.(null);
      resolve(canDraw);
    }
    show?.({ end });
  });
  return answer;
}

/**
 * The pixel on which `canDraw3d` tries. A context without a view would need a kind of surface that some phones lack, and
 * the library then ends the app.
 */
export function GraphicsTrial() {
  const [trial, setTrial] = useState<Trial | null>(null);
  useEffect(() => {
    show = setTrial;
    return () => {
      show = undefined;
    };
  }, []);
  return trial ? (
    <GLView style={styles.pixel} onContextCreate={(context) => trial.end('texImage3D' in context)} />
  ) : null;
}

const styles = StyleSheet.create({ pixel: { position: 'absolute', width: 1, height: 1 } });
