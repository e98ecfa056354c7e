import { useFeatureFlags } from '@/core/settings/featureFlags';
import type { GlDiagnosticsReport } from '@/games/runner-kit/scene/GlDiagnostics';
import { RunCanvas } from '@/games/runner-kit/scene/RunCanvas';
import { LaneControls } from '@/games/runner-kit/screen/LaneControls';
import { type DragRules, followFinger, readLaneDrag } from '@/games/runner-kit/screen/laneDrag';
import { type LaneLook, LaneTable } from '@/games/runner-kit/screen/LaneTable';
import { sceneArt, tieredScene } from '@/play/art/gameArt';
import type { RoomProps } from '@/play/attempt/useGameRoom';
import { GameShell } from '@/play/room/GameShell';

import { gameRules } from './gameRules';
import { NovaDock } from './NovaDock';
import { NovaHero } from './NovaHero';
import { NOVA_RENDER_PROFILES } from './renderProfiles';
import { NovaSceneInner } from './scene/NovaSceneInner';
import { SurgeMeter } from './SurgeMeter';
import { NOVA_ACCENT, useNovaRush } from './useNovaRush';

const DRAG: DragRules = { swipeMin: 20, sideways: followFinger };
const LOOK: LaneLook = {
  accent: NOVA_ACCENT,
  ground: '#1A1240',
  label: 'Get ready to fly',
  hint: ['Tap a side to change lane · tap the middle to jump', '← → lane · ↑ jump · ↓ slide · E surge'],
  activity: 'flying',
};

export function NovaRushScreen(props: RoomProps) {
  return (
    <GameShell scene={sceneArt(tieredScene('rivu-zizi-scene-1'))} slug={gameRules.slug}>
      <NovaRush {...props} />
    </GameShell>
  );
}

function NovaRush(props: RoomProps) {
  const { run, tray, heroY, doSurge, moves } = useNovaRush(props);
  const { room } = run;
  const { nova_profile: profile, diagnostics } = useFeatureFlags().gameRender;
  const { camera, decals } = NOVA_RENDER_PROFILES[profile];
  return (
    <LaneTable
      controls={<LaneControls isPlaying={room.isPlaying} moves={moves} rules={DRAG} />}
      look={LOOK}
      meter={<SurgeMeter room={room} />}
      overlay={
        <NovaDock onSurge={doSurge} room={room} tray={{ ...tray, startDrag: () => readLaneDrag(DRAG, moves) }} />
      }
      run={run}
    >
      <RunCanvas
        camera={camera}
        describe={diagnostics ? (report) => describe(profile, report) : null}
        isInBackground={room.isInBackground}
      >
        <NovaSceneInner decals={decals} getState={room.live} hideRunner />
      </RunCanvas>
      <NovaHero heroY={heroY} hudBottom={run.hudBottom} room={room} />
    </LaneTable>
  );
}

function describe(profile: string, report: GlDiagnosticsReport): string[] {
  const { firstFrameMs, fps, calls, triangles, width, height, dpr, frameloop, near, far } = report;
  return [
    `GL ${profile} · first frame ${firstFrameMs ?? 0}ms · ${fps}fps`,
    `calls ${calls} · tris ${triangles} · ${width}×${height} @${dpr}`,
    `loop ${frameloop} · near ${near} far ${far}`,
  ];
}
