import { createContext, useContext } from 'react';

type GameShellContext = {
  /** The top offset at which a game's own controls begin. */
  readonly topInset: number;
  /** False while the player is asked to turn the phone. */
  readonly isReady: boolean;
  /** Removes the loading veil now, although some art is still missing. */
  readonly liftVeil: () => void;
  /** Leaves the room for the place where the game was launched. */
  readonly exit: () => void;
};

/** The inset from each side that keeps a game's controls clear of the room's two buttons. */
export const GAME_SHELL_CONTROL_INSET = 66;
/** The share of the width that each of the columns beside a board gets on a turned phone. */
export const SIDE_SHARE = 0.3;

export const RoomContext = createContext<GameShellContext>({
  topInset: 0,
  isReady: true,
  liftVeil: () => undefined,
  exit: () => undefined,
});

export const useGameShellInsets = () => useContext(RoomContext).topInset;
export const useGameRoomReady = () => useContext(RoomContext).isReady;
export const useLiftVeil = () => useContext(RoomContext).liftVeil;
export const useGameExit = () => useContext(RoomContext).exit;
