import { createContext, useContext } from 'react';

type GameShellContext = {
  /** Where a game's own controls begin, from the top. */
  readonly topInset: number;
  /** False while the player is asked to turn the phone. */
  readonly isReady: boolean;
  /** Leaves the room for the place where the game was launched. */
  readonly exit: () => void;
};

/** From each side: keeps a game's controls clear of the room's two buttons. */
export const GAME_SHELL_CONTROL_INSET = 66;

export const RoomContext = createContext<GameShellContext>({ topInset: 0, isReady: true, exit: () => undefined });

export const useGameShellInsets = () => useContext(RoomContext).topInset;
export const useGameRoomReady = () => useContext(RoomContext).isReady;
export const useGameExit = () => useContext(RoomContext).exit;
