/**
 * Every 3D screen is reached through this one lazy module. Two lazy modules that both import three.js would make
 * the bundler move it into the common chunk, which loads at start-up.
 */
export { NovaRushScreen } from './rivu-zizi/NovaRushScreen';
export { TempleDashScreen } from './zevova-duvi/TempleDashScreen';
export { OutpostStrikeScreen } from './zirazud-uzuder/OutpostStrikeScreen';
