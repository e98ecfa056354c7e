/*
 * Serves texts and pictures that are fixed when the service starts. The content routes answer by
 * key from a map, apart from the welcome slides, whose image addresses depend on the origin of the
 * request. The avatar list gives the app addresses, and the pictures behind them are registered
 * separately as plain pages. Both read the same table, so each listed address has its picture.
 */
import type { FastifyInstance } from 'fastify';

import { aboutDocument } from '../../../src/account/about/aboutContent';
import type { AvatarDefaults } from '../../../src/account/avatarsSlice';
import { HOW_TO_PLAY_FALLBACK } from '../../../src/tournaments/catalogue/howToPlayTexts';
import { paramOf } from '../../http/input';
import { originOf } from '../../http/origin';

const OPERATOR = {
  name: 'Brevanto Games Limited',
  registration: 'Registered in Nigeria, RC 0000000',
  copyright: '© {year} Brevanto Games Limited.\nAll rights reserved.',
};

/**
 * Each game's rules are stored under its slug with a prefix, and they are the same texts that the
 * app has built in.
 */
const DOCUMENTS = new Map<string, unknown>([
  ['about', aboutDocument(OPERATOR)],
  ...Object.entries(HOW_TO_PLAY_FALLBACK).map(([slug, rules]) => [`game-how-to-play-${slug}`, rules] as const),
]);

const SLIDES = [
  {
    title: 'Play. Win. Get paid.',
    body: 'Compete in skill-based tournaments and turn your gameplay into real money.',
    accessibility_label: 'Game controller and a Naira coin floating in indigo space',
  },
  {
    title: 'Real-money tournaments.',
    body: "Top the leaderboard, take home the prize pool. Lower entry levels to warm up, higher ones when you're ready — everyone plays the identical board, so the best run wins.",
    accessibility_label: 'Three-tier podium with a glowing trophy above the centre tier',
  },
  {
    title: 'Cash out, your way.',
    body: 'Send winnings to your bank or mobile money, in naira or cedis, with bank-grade encryption end to end.',
    accessibility_label: 'A wallet transferring funds securely to a bank card',
  },
  {
    title: 'Fund safely. Play instantly.',
    body: 'Top up by bank transfer, USSD, OPay or mobile money. Your money is encrypted, monitored and never shared.',
    accessibility_label: 'An open wallet with coins and security shields surrounding it',
  },
];

/**
 * Name, light colour and deep colour. The name is both the seed sent to the app and the file name,
 * so renaming one changes its address.
 */
const AVATARS = [
  ['sunrise', '#F5E9A0', '#EAA329'],
  ['violet', '#B79BFF', '#7032E2'],
  ['lagoon', '#9BF0E1', '#1C8C8C'],
  ['coral', '#FFC2B0', '#E2533C'],
  ['palm', '#C9F2A5', '#3C8C3A'],
  ['night', '#8FA4FF', '#261863'],
] as const;

/** Editorial texts and ready-made pictures that change without a new app. */
export function appContentRoutes(api: FastifyInstance): void {
  // An empty body keeps the app's built-in text.
  api.get('/v1/app/content/:key', async (request) => ({ body: DOCUMENTS.get(paramOf(request, 'key')) ?? null }));

  // The router prefers a fixed path to one with a parameter, so this key reaches this handler and
  // not the one above, whatever the order of registration.
  api.get('/v1/app/content/onboarding-welcome', async (request) => {
    // Pictures are numbered from 1 by position: the first slide gets welcome-1. Moving a slide
    // therefore gives it another picture.
    const slides = SLIDES.map((slide, index) => ({
      ...slide,
      image_key: `welcome-${index + 1}`,
      image_url: `${originOf(request)}/images/onboarding/welcome-${index + 1}.webp`,
    }));
    return { body: { slides } };
  });

  api.get('/v1/app/avatar-defaults', async (request): Promise<AvatarDefaults> => ({
    defaults: AVATARS.map(([seed]) => ({ seed, url: `${originOf(request)}/avatars/${seed}.svg` })),
  }));
}

/** The ready-made avatars themselves: a head and shoulders on a soft light. */
export function avatarPictures(http: FastifyInstance): void {
  // Each picture is drawn once at registration, and its route sends that same string each time.
  // The shoulders are a half circle of radius 34 around x = 48, so they run from 14 to 82 on the
  // 96 wide canvas.
  for (const [seed, light, deep] of AVATARS) {
    const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96">
<defs><radialGradient id="g" cx=".5" cy=".2" r=".9"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></radialGradient></defs>
<rect width="96" height="96" fill="url(#g)"/><circle cx="48" cy="38" r="17" fill="#fff" fill-opacity=".92"/><path d="M14 96a34 34 0 0 1 68 0z" fill="#fff" fill-opacity=".92"/></svg>`;
    http.get(`/avatars/${seed}.svg`, async (_request, reply) => reply.type('image/svg+xml').send(picture));
  }
}
