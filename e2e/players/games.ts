import type { ScreenPlayer } from '../support/screenPlayer';
import { player2048 } from './2048';
import { duvavEdor } from './duvavEdor';
import { poolPlayer } from './duvo-vadod';
import { marblePlayer } from './marble';
import { playerRivuZizi, playerVavadiRozi, playerZevovaDuvi } from './runners';
import { sudoku } from './sudoku';
import { vidurUzazo } from './vidurUzazo';
import { vurivIzure } from './vurivIzure';
import { waterSort } from './waterSort';
import { zirazudUzuder } from './zirazudUzuder';

/** One row for each game: it gives the game its journey and its line of `npm run bench`. */
export const games: readonly ScreenPlayer[] = [
  // One a line, in no particular order.
  poolPlayer,
  marblePlayer,
  player2048,
  vidurUzazo,
  sudoku,
  waterSort,
  duvavEdor,
  vurivIzure,
  playerVavadiRozi,
  playerRivuZizi,
  playerZevovaDuvi,
  zirazudUzuder,
];
