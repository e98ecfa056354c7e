/*
 * Pins the text of an age near the limits between units, with floored and with rounded units.
 */
import { formatAge, type AgeWording } from './age';
import { formatBritishDate } from './dateTexts';

const NOW = Date.parse('2026-03-12T12:00:00Z');
/**
 * Rounding carries from unit to unit: 3570 seconds are 59.5 minutes, which round to 60 and so read
 * "1h".
 */
const ROUNDED: AgeWording = { round: Math.round, suffix: '', dateAfterDays: 30 };

test.each<[number, AgeWording, string]>([
  [-60, {}, 'just now'],
  [59, { fresh: 'now' }, 'now'],
  [60, {}, '1m ago'],
  [86_399, {}, '23h ago'],
  [604_799, {}, '6d ago'],
  [604_800, { date: formatBritishDate }, '5 Mar 2026'],
  [90, ROUNDED, '2m'],
  [3570, ROUNDED, '1h'],
  [84_600, ROUNDED, '1d'],
])('%i seconds ago with %j reads %s', (seconds, wording, text) => {
  expect(formatAge(new Date(NOW - seconds * 1000).toISOString(), NOW, wording)).toBe(text);
});

test.each([undefined, null, '', 'soon'])('%j has no age', (moment) => {
  expect(formatAge(moment, NOW)).toBe('');
});
