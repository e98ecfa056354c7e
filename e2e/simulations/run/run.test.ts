/*
 * Runs the same sitting with one device and then with two.
 */
import { simulate } from '../simulate';
import { sitting } from './sitting';

simulate('a run on one device', 15, (order) => sitting(order, 1));
simulate('a run on two devices', 2, (order) => sitting(order, 2));
