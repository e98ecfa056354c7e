import { formatMoneyMinor } from '@/core/money/formatMoney';

import { damagedCopies } from './support/damage';
import { SCREEN_FILES, startRecording } from './support/recordedScreens';

jest.mock('@/platform/network', () => ({ isOnline: () => true, subscribeNetwork: () => () => undefined }));
jest.mock('expo-updates', () => ({ isEnabled: false }));
// The test harness has no network, so the recording uses the client's Node build.
jest.mock('axios', () => jest.requireActual('../node_modules/axios/dist/node/axios.cjs'));

/** Answers that many screens ask for on the side. Each is damaged only on the screen that is about it. */
const SHARED_ANSWERS: Readonly<Record<string, string | undefined>> = {
  'GET /v1/user/wallets': 'wallet/index.tsx',
  'GET /v1/conversations': 'messages/index.tsx',
  'GET /v1/chat/safety': 'messages/[conversationId]/index.tsx',
  'GET /v1/prize-guide': 'prizes.tsx',
  'GET /v1/schedule/week': 'schedule.tsx',
  'GET /v1/payments/static-account': 'wallet/account-number.tsx',
  'GET /v1/feature-flags': 'wallet/index.tsx',
};

/** Requests whose failure the screen does not report. Each pattern is matched against "<route file> <request>". */
const QUIET_ANSWERS = [
  // Built-in content or defaults stand in.
  /\/v1\/(app\/|feature-flags|chat\/safety|conversations\/post-as)/,
  // A card or a badge is left out.
  /\/v1\/(game-night|notifications\/unread-count|me\/(levels|restriction|share-wins|streak))/,
  /^(home|account\/index).tsx GET \/v1\/elite\/me/,
  /^wallet\/index.tsx GET \/v1\/gifts/,
  // The thread is read without its header's details and without an invite's preview.
  /^messages\/.*\/index.tsx GET \/v1\/(conversations\/[^/]+$|groups\/by-invite-code)/,
  // The next step, where the options are needed, reports it.
  /\/v1\/payments\/deposit\/options/,
];

/** Also a line with a hole in it: "Water Sort ·  · ₦500 entry". */
const GARBAGE = /NaN|undefined|Invalid Date|\bnull\b|\[object|·\s*(·|$)/;
const LOADING = /^\[progressbar\]/;
const FAILED = /^\[alert\]|[Cc]ouldn't/;
const AMOUNT = /[₦₵$]\d[\d,]*(\.\d+)?/g;

let recording: Awaited<ReturnType<typeof startRecording>>;
beforeAll(async () => {
  recording = await startRecording();
}, 120_000);
afterAll(() => recording.stop());

test.each(SCREEN_FILES)(
  '%s fails or skips the row when an answer is malformed',
  async (file) => {
    let wasRejected = false;
    jest
      .spyOn(console, 'warn')
      .mockImplementation((text) => (wasRejected ||= String(text).startsWith('Malformed answer')));
    const { answers, texts: intact } = await recording.record(file);
    // Damage would prove nothing on a screen that fails with the real answers too.
    expect({ wasRejected, refused: Object.keys(answers).filter((route) => !answers[route]) }).toEqual({
      wasRejected: false,
      refused: [],
    });
    const trueAmounts = amountsOf(intact, answers);

    const faults: string[] = [];
    for (const [route, answer] of Object.entries(answers)) {
      if ((SHARED_ANSWERS[route] ?? file) !== file) continue;
      const isQuiet = QUIET_ANSWERS.some((pattern) => pattern.test(`${file} ${route}`));
      for (const { name, data } of damagedCopies(answer)) {
        wasRejected = false;
        const found = await recording.open(file, { ...answers, [route]: () => data }).then(
          ({ texts }) => faultsIn(texts, { intact, trueAmounts, mustFail: wasRejected && !isQuiet }),
          (error: unknown) => [`crashes: ${String(error)}`],
        );
        faults.push(...found.map((fault) => `${route} with ${name} ${fault}`));
      }
    }
    expect(faults).toEqual([]);
  },
  300_000,
);

type Expected = {
  readonly intact: readonly string[];
  readonly trueAmounts: ReadonlySet<string>;
  readonly mustFail: boolean;
};

function faultsIn(texts: readonly string[], { intact, trueAmounts, mustFail }: Expected): string[] {
  const showsMore = (pattern: RegExp) =>
    texts.filter((text) => pattern.test(text)).length > intact.filter((text) => pattern.test(text)).length;
  const falseAmounts = new Set(
    texts
      .join(' ')
      .match(AMOUNT)
      ?.filter((amount) => !trueAmounts.has(amount)),
  );
  return [
    ...[...texts.filter((text) => GARBAGE.test(text)), ...falseAmounts].map((text) => `shows "${text}"`),
    ...(showsMore(LOADING) ? ['never stops loading'] : []),
    ...(mustFail && !showsMore(FAILED) ? ['fails without saying so'] : []),
  ];
}

/** What the intact screen shows, and the answers' own figures above 0: damage may bring a hidden row into view. */
function amountsOf(intact: readonly string[], answers: object): Set<string> {
  const figures = JSON.stringify(answers).match(/(?<=:)[1-9]\d*/g) ?? [];
  return new Set([...intact, ...figures.map((minor) => formatMoneyMinor(minor, 'NGN'))].join(' ').match(AMOUNT));
}
