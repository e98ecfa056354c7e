/*
 * Defines the shape of the About document and builds the copy that ships with the app. The schemas
 * check a document at run time, and the types derived from them check the built-in text at compile
 * time. A change to a section's fields therefore has to be made in the schema, the story below and
 * the section renderer together.
 */
import * as v from 'valibot';

import { optionalText, rowsOf } from '@/core/api/schemas';

const text = v.string();
/**
 * Spread into both the step and the pillar schema, which lets the renderer draw the two with one
 * component.
 */
const entry = { title: text, body: text };

/**
 * Using the schema's type above its declaration is fine, since a type query leaves nothing to run.
 */
export type AboutSection = v.InferOutput<typeof aboutSection>;
/**
 * `type` selects which object a section is checked against, so its value must be different in
 * each. Only the currency intro and outro are optional.
 */
const aboutSection = v.variant('type', [
  v.object({ type: v.literal('paragraphs'), title: text, paragraphs: v.array(text) }),
  v.object({ type: v.literal('steps'), title: text, steps: v.array(v.object({ num: text, ...entry })) }),
  v.object({ type: v.literal('pillars'), title: text, pillars: v.array(v.object({ icon: text, ...entry })) }),
  v.object({
    type: v.literal('currencies'),
    title: text,
    intro: optionalText,
    chips: v.array(v.object({ flag: text, code: text, name: text })),
    outro: optionalText,
  }),
  v.object({ type: v.literal('legal'), title: text, entity_name: text, entity_detail: text }),
]);

/** A section of an unknown type, or one that lacks its fields, is left out. "{year}" stands for the current year. */
export type AboutContent = v.InferOutput<typeof aboutContent>;
/**
 * The minimum is checked after unusable sections are dropped. Of three sections with one unknown
 * type, two remain and the document passes; if the unknown one was alone, none remain, the
 * document fails and the screen uses its built-in one.
 */
export const aboutContent = v.object({
  hero: v.object({ brand: text, tagline: text, sub: text }),
  sections: v.pipe(rowsOf(aboutSection), v.minLength(1)),
  copyright: text,
});

type Operator = { readonly name: string; readonly registration: string; readonly copyright: string };

/**
 * Reads `STORY`, a constant declared further down, so it must not be called while this module is
 * still loading. The legal section goes last, after the fixed story.
 */
export function aboutDocument(operator: Operator): AboutContent {
  return {
    hero: {
      brand: 'Brevanto',
      tagline: 'Play. Compete. Cash out.',
      sub: 'Skill-based mobile tournaments where the best run pays.',
    },
    sections: [
      ...STORY,
      { type: 'legal', title: 'Built by', entity_name: operator.name, entity_detail: operator.registration },
    ],
    copyright: operator.copyright,
  };
}

/**
 * The annotation makes the compiler check the fields of each section. Icon names are plain text to
 * it, so a misspelt one compiles and shows as the fallback star. Step numbers are text too, and
 * the order shown is that of the array, so renumber the steps when moving them.
 */
const STORY: readonly AboutSection[] = [
  {
    type: 'paragraphs',
    title: 'What is Brevanto?',
    paragraphs: [
      'Brevanto runs short, timed skill tournaments in games such as 2048, Sudoku, Water Sort, Duvo Vadod, Vidur Uzazo, Vavadi Rozi and Rivu Zizi, with prize pools in naira or cedis.',
      'You see the entry price, the prize split and the time window before you confirm. There are free tournaments and five paid levels, and practice is always free.',
    ],
  },
  {
    type: 'steps',
    title: 'How it works',
    steps: [
      {
        num: '1',
        title: 'Pick a tournament',
        body: 'Choose a game and an entry that suits you, or host one for friends.',
      },
      {
        num: '2',
        title: 'Play your best run',
        body: 'Everybody gets the same board and the same time, and your best attempt counts.',
      },
      {
        num: '3',
        title: 'Finish on top, withdraw',
        body: 'Prizes land in your wallet, ready for your bank or mobile money.',
      },
    ],
  },
  {
    type: 'pillars',
    title: 'Why Brevanto',
    pillars: [
      {
        icon: 'trophy-outline',
        title: 'Skill-decided, not luck',
        body: 'The highest score wins. There are no draws, spins or odds.',
      },
      {
        icon: 'grid-outline',
        title: 'Fair by design',
        body: 'Every player in a game plays the identical board, and every score is checked move by move.',
      },
      {
        icon: 'shield-checkmark-outline',
        title: 'Transparent rake & fees',
        body: 'Our fee is shown before you enter, and a withdrawal fee before you confirm.',
      },
      {
        icon: 'cash-outline',
        title: 'Real local rails',
        body: 'Add and withdraw money by the bank and mobile money services you already use.',
      },
      {
        icon: 'people-outline',
        title: 'Community at the center',
        body: 'Chat with the players you meet, invite friends and find your next game together.',
      },
    ],
  },
  {
    type: 'currencies',
    title: 'Where we play',
    intro: 'You hold one wallet for each currency, and you play and are paid in your own.',
    chips: [
      { flag: '🇳🇬', code: 'NGN', name: 'Naira' },
      { flag: '🇬🇭', code: 'GHS', name: 'Cedi' },
    ],
    outro: 'More currencies and corridors will follow.',
  },
];
