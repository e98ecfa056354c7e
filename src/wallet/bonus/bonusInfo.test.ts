/*
 * Checks that a proper list of sections is taken over, that a malformed one is replaced alone, and
 * that plain text yields the default object itself.
 */
import { BONUS_INFO_DEFAULT, readBonusInfo } from './bonusInfo';

test("the service's sections replace the built-in ones only when they are a list", () => {
  const section = { heading: 'Weekends', body: 'Double bonus.' };
  expect(readBonusInfo({ title: 'New rules', sections: [section] })).toEqual({
    title: 'New rules',
    sections: [section],
  });
  expect(readBonusInfo({ title: 'New rules', sections: { a: section } })).toEqual({
    title: 'New rules',
    sections: BONUS_INFO_DEFAULT.sections,
  });
  expect(readBonusInfo('soon')).toBe(BONUS_INFO_DEFAULT);
});
