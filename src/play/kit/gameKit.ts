/** The drawing vocabulary that games share, under one name. Games on runner art find that with their own kit. */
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
