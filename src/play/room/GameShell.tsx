import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import { type ComponentProps, type ReactNode, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ThemeProvider } from 'react-native-paper';

import { useBackPress } from '@/kit/controls/useBackPress';
import { useGameInFront } from '@/kit/data/useIsInFront';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import type { AppThemeGradients, GradientStops } from '@/kit/theme/themeGradients';
import { darkTheme } from '@/kit/theme/themes';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { CLIP } from '@/platform/clip';
import { unlockOrientation } from '@/platform/orientation';
import { MusicService, type MusicTrack } from '@/play/sound/MusicService';
import { SoundService } from '@/play/sound/SoundService';

import { ArtGateVeil } from './ArtGateVeil';
import { GameErrorBoundary } from './GameErrorBoundary';
import { exitGameToOrigin } from './launchOrigin';
import { ROOM_COLOR, RoomBackdrop } from './RoomBackdrop';
import { RoomContext } from './roomContext';
import { RotateGate } from './RotateGate';
import { useArtGate } from './useArtGate';
import { useContentInsets } from './useContentInsets';
import { type OrientationWish, useRoomOrientation } from './useRoomOrientation';
import { useRoomSound } from './useRoomSound';

type Props = {
  readonly children: ReactNode;
  readonly slug?: string;
  /** The gradient shown without scene art. The default depends on the slug. */
  readonly backgroundColors?: GradientStops;
  /** The URL of the scene art behind the game. */
  readonly scene?: string | null;
  /** Opacity of a black layer over the backdrop, at most 0.85. */
  readonly sceneDim?: number;
  /** The track that plays once on entering the room; false plays none. */
  readonly music?: MusicTrack | false;
  /** Called when the room's or the phone's back button is pressed; returning true cancels the exit. */
  readonly onRequestExit?: () => unknown;
  /** Replaces the default exit, which returns to where the game was launched. */
  readonly onExit?: () => void;
  readonly hideBack?: boolean;
  readonly lockOrientation?: OrientationWish;
};

const GRADIENTS: Readonly<Record<string, keyof AppThemeGradients>> = {
  'duvav-edor': 'featuredCardPurple',
  '2048': 'featuredCardAmber',
  'vidur-uzazo': 'featuredCardTeal',
  'duvo-vadod': 'featuredCardBilliard',
  marble: 'featuredCardJungle',
  'vavadi-rozi': 'featuredCardJungle',
  'zevova-duvi': 'featuredCardJungle',
  'zirazud-uzuder': 'featuredCardSunset',
  sudoku: 'featuredCardOcean',
  'vuriv-izure': 'featuredCardRoyal',
  'rivu-zizi': 'featuredCardCosmic',
};

const EXIT_FADE_MS = 300;
const MIN_TOP = 10;
/** Darkens the top of the scene. It lies behind the game, so that the HUD's numbers stay bright. */
const SCRIM = ['rgba(0,0,0,0.42)', 'rgba(0,0,0,0.16)', 'transparent'] as const;

/** The full-screen room that wraps every game. Its scenes are dark, so everything in it uses the dark theme. */
export function GameShell(props: Props) {
  return (
    <ThemeProvider theme={darkTheme}>
      <GameShellRoom {...props} />
    </ThemeProvider>
  );
}

function GameShellRoom({
  children,
  slug = '',
  backgroundColors,
  scene,
  sceneDim = 0,
  music = 'entry',
  onRequestExit,
  onExit,
  hideBack = false,
  lockOrientation,
}: Props) {
  const { colors, gradients } = useAppTheme();
  const topInset = Math.max(useContentInsets().top, MIN_TOP) + 6;
  const backdrop = { colors: backgroundColors ?? gradients[GRADIENTS[slug] ?? 'leaderboardCard'], scene };
  const { hasArt, isArtReady, liftVeil } = useArtGate(slug);
  const { isMuted, toggleMuted } = useRoomSound(music);
  const { isPrompted, dismissPrompt } = useRoomOrientation(lockOrientation);
  useGameInFront();
  useDoubleTapShield(true);

  const isLeaving = useRef(false);
  async function exit(): Promise<void> {
    MusicService.stop({ fadeMs: EXIT_FADE_MS });
    if (onExit) return onExit();
    // The launch origin is used up, so a second press before the room has closed would go to Home.
    if (isLeaving.current) return;
    isLeaving.current = true;
    // Unlock first, so that the next screen is not laid out in landscape.
    if (lockOrientation) await unlockOrientation();
    exitGameToOrigin();
  }

  function pressBack(): void {
    SoundService.play('button');
    if (!onRequestExit?.()) void exit();
  }

  return (
    <View style={styles.room}>
      <StatusBar animated hidden />
      <RoomBackdrop {...backdrop} />
      {sceneDim > 0 ? <View pointerEvents="none" style={[styles.dim, { opacity: Math.min(0.85, sceneDim) }]} /> : null}
      <LinearGradient colors={SCRIM} pointerEvents="none" style={[styles.scrim, { height: topInset + 108 }]} />
      <PhoneBack onPress={pressBack} />
      <RoomContext value={{ topInset, isReady: !isPrompted, liftVeil, exit }}>
        <View style={styles.game}>
          <GameErrorBoundary onExit={exit} slug={slug}>
            {children}
          </GameErrorBoundary>
        </View>
      </RoomContext>
      {hasArt ? <ArtGateVeil {...backdrop} ready={isArtReady} spinnerColor={colors.onBackground} /> : null}
      {hideBack ? null : (
        <RoomButton
          icon="chevron-back"
          label="Exit game"
          onPress={pressBack}
          size={24}
          style={{ top: topInset, left: 14 }}
        />
      )}
      <RoomButton
        icon={isMuted ? 'volume-mute' : 'volume-high'}
        label={isMuted ? 'Unmute' : 'Mute'}
        onPress={toggleMuted}
        size={20}
        style={{ top: topInset, right: 14 }}
      />
      <RotateGate onDismiss={dismissPrompt} visible={isPrompted} />
    </View>
  );
}

/** A component of its own, rendered before the game: Back asks the newest first, so the game's own answer comes first. */
function PhoneBack({ onPress }: { readonly onPress: () => void }) {
  useBackPress(onPress);
  return null;
}

type RoomButtonProps = {
  readonly icon: ComponentProps<typeof Ionicons>['name'];
  readonly size: number;
  readonly label: string;
  readonly onPress: () => void;
  readonly style: { readonly top: number; readonly left?: number; readonly right?: number };
};

function RoomButton({ icon, size, label, onPress, style }: RoomButtonProps) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="button"
      hitSlop={12}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: colors.cardSurfaceStrong },
        style,
        pressed && styles.pressed,
      ]}
    >
      <Ionicons color={colors.onBackground} name={icon} size={size} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  room: { ...CLIP, flex: 1, minHeight: 0, backgroundColor: ROOM_COLOR },
  dim: { ...StyleSheet.absoluteFill, backgroundColor: '#000' },
  // Its own stacking context, so that no zIndex inside a game covers the veil or the buttons.
  game: { flex: 1, zIndex: 0 },
  scrim: { position: 'absolute', top: 0, left: 0, right: 0 },
  button: {
    position: 'absolute',
    zIndex: 20,
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.7 },
});
