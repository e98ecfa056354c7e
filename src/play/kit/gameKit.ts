/** One entry point for the drawing components and helpers that games share. */
export { LayeredBackdrop } from '@/play/room/LayeredBackdrop';
export { ArtImage } from '@/play/art/ArtImage';
export { AnimatedCharacter } from './AnimatedCharacter';
export { GameMascot } from './GameMascot';
export { GameStage, Tray, useStageMetrics } from './GameStage';
export { GemPiece } from './GemPiece';
export { GlossyOrb } from './GlossyOrb';
export { GlossyTile } from './GlossyTile';
export { fallbackColorOf, GOLD_RAMP, GradientText } from './GradientText';
export {
  DockButton,
  GhostCTA,
  GoldText,
  Pill,
  PillRow,
  PrimaryCTA,
  PrimaryDockButton,
  ScorePlaque,
  TitleChip,
} from './hudPieces';
export { cta as ctaStyles, ctrl as ctrlStyles, gameFonts, gamePalette, gameRadius, hud as hudStyles } from './hudTheme';
export { darken, lighten, withAlpha } from '@/kit/theme/lighten';
export { WinCard } from './WinCard';

export { CodeRunner } from '@/games/runner-kit/hero/CodeRunner';
export { FootDust } from '@/games/runner-kit/hero/FootDust';
export { RunnerHero } from '@/games/runner-kit/hero/RunnerHero';
export { useRunnerIntro } from '@/games/runner-kit/hero/useRunnerIntro';
export {
  CAMERA_KICK_BACK,
  CAMERA_KICK_DECAY,
  CAMERA_KICK_FOV,
  CAMERA_SPEED_FOV,
  decayKick,
  isFootfall,
  RUN_FOOTFALLS,
  runCadenceFps,
  streakAmount,
  STREAKS_FROM,
} from '@/games/runner-kit/motion';
export { BiomeBackdrop } from '@/games/runner-kit/scenery/BiomeBackdrop';
export { CodeObstacle } from '@/games/runner-kit/scenery/CodeObstacle';
export { RunnerBackdrop } from '@/games/runner-kit/scenery/RunnerBackdrop';
export { SpeedStreaks } from '@/games/runner-kit/scenery/SpeedStreaks';
export { actionFpsFor, heldActionFrame, useActionSequence, useRunFrame } from '@/games/runner-kit/sprites/frameTimers';
export { RunnerSprite } from '@/games/runner-kit/sprites/RunnerSprite';
