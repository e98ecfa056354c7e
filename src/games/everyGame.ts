import { randomPlayer as game2048 } from './2048/randomPlayer';
import { randomPlayer as duvavEdor } from './duvav-edor/randomPlayer';
import { randomPlayer as duvoVadod } from './duvo-vadod/randomPlayer';
import { randomPlayer as marble } from './marble/randomPlayer';
import type { PlayableSlug } from './registry';
import { randomPlayer as rivuZizi } from './rivu-zizi/randomPlayer';
import type { BoardState } from './seeded/gameRules';
import type { RandomPlayer } from './seeded/randomRun';
import { randomPlayer as sudoku } from './sudoku/randomPlayer';
import { randomPlayer as vavadiRozi } from './vavadi-rozi/randomPlayer';
import { randomPlayer as vidurUzazo } from './vidur-uzazo/randomPlayer';
import { randomPlayer as vurivIzure } from './vuriv-izure/randomPlayer';
import { randomPlayer as waterSort } from './water-sort/randomPlayer';
import { randomPlayer as zevovaDuvi } from './zevova-duvi/randomPlayer';
import { randomPlayer as zirazudUzuder } from './zirazud-uzuder/randomPlayer';

/**
 * The one list of all games' rules, each with its player by chance. The score check, its test, the comparison of script
 * engines and the benchmark make their own rows from it. The type asks for every game that the app can open.
 *
 *     const replays = everyGame(({ rules }) => replayOf(rules));
 */
export function everyGame<Row>(
  rowOf: <State extends BoardState>(player: RandomPlayer<State>, slug: PlayableSlug) => Row,
): Readonly<Record<PlayableSlug, Row>> {
  return {
    '2048': rowOf(game2048, '2048'),
    'duvav-edor': rowOf(duvavEdor, 'duvav-edor'),
    'duvo-vadod': rowOf(duvoVadod, 'duvo-vadod'),
    marble: rowOf(marble, 'marble'),
    'rivu-zizi': rowOf(rivuZizi, 'rivu-zizi'),
    sudoku: rowOf(sudoku, 'sudoku'),
    'vavadi-rozi': rowOf(vavadiRozi, 'vavadi-rozi'),
    'vidur-uzazo': rowOf(vidurUzazo, 'vidur-uzazo'),
    'vuriv-izure': rowOf(vurivIzure, 'vuriv-izure'),
    'water-sort': rowOf(waterSort, 'water-sort'),
    'zevova-duvi': rowOf(zevovaDuvi, 'zevova-duvi'),
    'zirazud-uzuder': rowOf(zirazudUzuder, 'zirazud-uzuder'),
  };
}
