/*
 * Mounts a runner's 3D content in the game canvas, which is active only while the screen has focus
 * and `isInBackground` is false. When `describe` is given, a probe inside the canvas puts its
 * reports into state here, and a text panel beside the canvas shows the latest one, one line per
 * string. With `describe` null, neither the probe nor the panel is mounted.
 */
import { useIsFocused } from 'expo-router';
import { type ComponentProps, type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { GameText } from '@/play/kit/GameText';
import { GameCanvas } from '@/play/loop/GameCanvas';

import { GlDiagnostics, type GlDiagnosticsReport } from './GlDiagnostics';

type Props = {
  readonly camera: ComponentProps<typeof GameCanvas>['camera'];
  readonly isInBackground: boolean;
  /** The lines of the diagnostics panel; null while diagnostics are off. */
  readonly describe: ((report: GlDiagnosticsReport) => readonly string[]) | null;
  readonly children: ReactNode;
};

/**
 * Gives `describe` a complete report to format before the probe has sent its first.
 */
const NO_REPORT: GlDiagnosticsReport = {
  firstFrameMs: null,
  fps: 0,
  calls: 0,
  triangles: 0,
  width: 0,
  height: 0,
  dpr: 0,
  frameloop: '—',
  near: 0,
  far: 0,
};

/** The canvas of a 3D runner, and its diagnostics panel. */
export function RunCanvas({ camera, isInBackground, describe, children }: Props) {
  const isFocused = useIsFocused();
  // Outlives the panel: diagnostics that are switched off and on again start from the last report,
  // not from NO_REPORT.
  const [report, setReport] = useState(NO_REPORT);
  return (
    <>
      <GameCanvas active={isFocused && !isInBackground} camera={camera}>
        {describe ? <GlDiagnostics onReport={setReport} /> : null}
        {children}
      </GameCanvas>
      {describe ? <GameText style={styles.panel}>{describe(report).join('\n')}</GameText> : null}
    </>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 8,
    // Above the booster dock.
    bottom: 124,
    padding: 6,
    borderRadius: 6,
    fontFamily: appFonts.poppins.regular,
    fontSize: 10,
    color: '#C8FFE4',
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
});
