/*
 * Puts the run's screen together: the shell with its backdrop, the lane table with controls and
 * meters, the 3D canvas, and the flat explorer above it. One hook supplies the run, the moves for
 * the controls and the shared values for the explorer. The 3D scene is told to hide its runner and
 * guardian, because Explorer draws those figures. The scene reads the live state through a getter,
 * while the pills and meters select their own values from the room.
 */
import { useFeatureFlags } from '@/core/settings/featureFlags';
import type { GlDiagnosticsReport } from '@/games/runner-kit/scene/GlDiagnostics';
import { RunCanvas } from '@/games/runner-kit/scene/RunCanvas';
import { LaneControls } from '@/games/runner-kit/screen/LaneControls';
import { type DragRules, swipePerStretch } from '@/games/runner-kit/screen/laneDrag';
import { type LaneLook, LaneTable } from '@/games/runner-kit/screen/LaneTable';
import { Meter } from '@/games/runner-kit/screen/Meter';
import { sceneArt, tieredScene } from '@/play/art/gameArt';
import { type Room, type RoomProps, useBoard } from '@/play/attempt/useGameRoom';
import { Pill } from '@/play/kit/ImmersiveHud';
import { GameShell } from '@/play/room/GameShell';

import { closenessOf } from './chaserShow';
import type { TempleDashState } from './engine';
import { Explorer } from './Explorer';
import { gameRules } from './gameRules';
import { TempleDashSceneInner } from './scene/TempleDashSceneInner';
import { TEMPLE_RIG, TEMPLE_SKY } from './scene/templeStage';
import { TurnPrompt } from './TurnPrompt';
import { TEMPLE_ACCENT, useTempleDash } from './useTempleDash';

type InRoom = { readonly room: Room<TempleDashState> };

/**
 * Kept outside the component, so that the canvas gets the same object on every render.
 */
const CAMERA = { position: TEMPLE_RIG.position, fov: TEMPLE_RIG.fov, near: 1, far: 70 };
const DRAG: DragRules = { swipeMin: 22, sideways: swipePerStretch };
/**
 * The first hint is worded for touch and the second for the arrow keys.
 */
const LOOK: LaneLook = {
  accent: TEMPLE_ACCENT,
  ground: TEMPLE_SKY,
  label: 'Get ready to run',
  hint: ['Tap a side to change lane · swipe up to jump · down to slide', '← → lane · ↑ jump · ↓ slide'],
  activity: 'running',
};
/** Above this percentage the guardian meter shows danger. */
const DANGER_ABOVE_PERCENT = 60;

export function TempleDashScreen(props: RoomProps) {
  return (
    <GameShell scene={sceneArt(tieredScene('zevova-duvi-scene-1'))} slug={gameRules.slug}>
      <TempleDash {...props} />
    </GameShell>
  );
}

function TempleDash(props: RoomProps) {
  const { run, jumpY, isSliding, moves } = useTempleDash(props);
  const { room } = run;
  // With the flag off, the canvas gets null in place of a describe function.
  const { diagnostics } = useFeatureFlags().gameRender;
  return (
    <LaneTable
      controls={<LaneControls isPlaying={room.isPlaying} moves={moves} rules={DRAG} />}
      extraPills={<Coins room={room} />}
      look={LOOK}
      meter={<GuardianMeter room={room} />}
      overlay={<TurnPrompt hudBottom={run.hudBottom} room={room} />}
      run={run}
    >
      <RunCanvas camera={CAMERA} describe={diagnostics ? describe : null} isInBackground={room.isInBackground}>
        <TempleDashSceneInner getState={room.live} hideGuardian hideRunner />
      </RunCanvas>
      <Explorer hudBottom={run.hudBottom} isSliding={isSliding} jumpY={jumpY} room={room} />
    </LaneTable>
  );
}

/**
 * A component of its own, so that a collected coin renders this pill and not the whole table.
 */
function Coins({ room }: InRoom) {
  const coins = useBoard(room, ({ coinsCollected }) => coinsCollected);
  return <Pill icon="ellipse" iconColor="#F4B740" value={String(coins)} />;
}

function GuardianMeter({ room }: InRoom) {
  // Rounded before the comparison, so the danger look starts at 61: a closeness of 0.604 gives 60
  // and stays calm, and 0.606 gives 61. Whole percentages also keep small changes from rendering.
  const percent = useBoard(room, (state) => Math.round(100 * closenessOf(state)));
  return percent > DANGER_ABOVE_PERCENT ? (
    <Meter color="#FF5A5A" icon="skull" ink="#FF7A7A" label="CLOSE!" percent={percent} />
  ) : (
    <Meter color={TEMPLE_ACCENT} icon="skull" ink="#C0A9E8" label="GUARDIAN" percent={percent} />
  );
}

/**
 * Formats a rendering report as two lines of text. Until a first frame has been timed, its time
 * reads 0ms.
 */
function describe(report: GlDiagnosticsReport): string[] {
  const { firstFrameMs, fps, calls, triangles, width, height, dpr, frameloop, near, far } = report;
  return [
    `GL · first frame ${firstFrameMs ?? 0}ms · ${fps}fps · calls ${calls} · tris ${triangles}`,
    `${width}×${height} @${dpr} · loop ${frameloop} · near ${near} far ${far}`,
  ];
}
