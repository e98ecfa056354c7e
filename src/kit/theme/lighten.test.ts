/*
 * Checks the colour helpers with shares inside and outside their range, and with forms they hand
 * back unchanged.
 */
import { darken, lighten, withAlpha } from './lighten';

// For example, darkening red 0x70 by 0.24 gives 112 × 0.76 = 85.12, rounded to 0x55.
test.each([
  [lighten('#7032E2', 0.5), '#b899f1'],
  [lighten('7032E2', 0.5), '#b899f1'],
  [lighten('#F0455A', 0.58), '#f9b1ba'],
  [lighten('#7032E2', 1.5), '#ffffff'],
  [darken('#7032E2', 0.24), '#5526ac'],
  [darken('#7032E2', 2), '#000000'],
  [withAlpha('#E9B949', 0.55), 'rgba(233, 185, 73, 0.55)'],
  [withAlpha('#E9B949', -1), 'rgba(233, 185, 73, 0)'],
  [lighten('#FFF', 0.5), '#FFF'],
  [withAlpha('rgba(1,2,3,0.5)', 1), 'rgba(1,2,3,0.5)'],
])('%s is %s', (made, expected) => {
  expect(made).toBe(expected);
});
