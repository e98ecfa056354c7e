/*
 * Feeds `slidesOf` malformed and partly readable documents, and checks by identity that the
 * fallback is the built-in array itself, not a copy.
 */
import { FALLBACK_WELCOME_CONTENT, slidesOf } from './welcomeContent';

test.each(['text', { slides: 'text' }, { slides: [null] }, { slides: [{ title: { en: 'Hi' } }] }])(
  'the malformed document %j gives the built-in slides',
  (document) => expect(slidesOf(document)).toBe(FALLBACK_WELCOME_CONTENT.slides),
);

test('a readable slide stays, with empty texts for what it lacks', () => {
  expect(slidesOf({ slides: [null, { title: 'Hi', image_url: null }] })).toMatchObject([
    { title: 'Hi', image_url: '' },
  ]);
});
