/*
 * Serves the help topics as one fixed list, the same for every signed-in player. The texts are
 * kept in a constant as plain pairs of question and answer, and the single route turns them into
 * the nested form that `FaqCategory` describes, adding ids and positions on the way. Nothing is
 * stored or changed between calls, so a new text means an edit to the constant. Ids and positions
 * follow from the order of writing, so moving an entry changes both.
 */
import type { FastifyInstance } from 'fastify';

import type { FaqCategory } from '../../../src/account/faqs/faqTypes';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';

/**
 * The form in which topics are written here, without ids or positions, since the route derives
 * those. Questions are the keys of `answers`, so one topic cannot hold the same question twice,
 * and a key that looked like a whole number would be listed before the others, wherever it was
 * written.
 */
type Topic = {
  readonly title: string;
  readonly description: string;
  readonly answers: Readonly<Record<string, string>>;
};

/**
 * Topics are sent in this order. Some answers state rules that other code carries out, so the two
 * must change together: the 30 days for reopening a resolved ticket are `REOPEN_MS` in
 * support/tickets.ts, and the lock on the legal name is set by an approval in identity.ts.
 */
const TOPICS: readonly Topic[] = [
  {
    title: 'Getting Started',
    description: 'What Brevanto is, and who can play',
    answers: {
      'What is Brevanto?':
        'Short skill tournaments on your phone. Everybody in a game plays the same board, and the best scores share the prize pool.',
      'Who can play?':
        'You must be 18 or over. We ask for your date of birth before your first deposit, withdrawal or paid game.',
      'Can I play for free?':
        'Yes. Practice is always free, and you can enter one free tournament a day. Its prize is paid as bonus.',
    },
  },
  {
    title: 'Tournaments & Play',
    description: 'Entries, attempts and prizes',
    answers: {
      'How many attempts do I get?': 'Two in a quick game and three in a daily pot. Your best score counts.',
      'How are prizes shared?':
        'The entries, less our fee, make the pool. The more players score, the more places are paid, and equal scores share their places. You see the split before you join.',
      'What if nobody else joins?':
        'A game that does not get a second player is cancelled, and your entry goes back to your wallet in full.',
      'What are Elite games?':
        'Games for the strongest players. You can choose Go Elite in Account, and switch back after 14 days.',
    },
  },
  {
    title: 'Wallet & Currency',
    description: 'Cash, bonus and currencies',
    answers: {
      'What is the difference between cash and bonus?':
        'Cash is yours to withdraw. Bonus can pay part of an entry in games that accept it, cannot be withdrawn, and expires on the date shown in your wallet.',
      'Which currencies can I use?':
        'Naira and cedis, each in its own wallet. A global game is priced in dollars and paid from your own wallet at the rate you see before you join.',
    },
  },
  {
    title: 'Deposits',
    description: 'Adding money',
    answers: {
      'How do I add money?':
        'Open your wallet and tap Deposit. In Nigeria you can pay by bank transfer, USSD or OPay, and in Ghana by mobile money.',
      'What is the smallest deposit?': '₦100, or GH₵5.',
      'I paid, but my balance has not changed.':
        'Banks sometimes take a while to confirm, and the money is added as soon as they do. Do not pay again. If it has not arrived after 30 minutes, open a ticket with your receipt.',
    },
  },
  {
    title: 'Withdrawals & Payouts',
    description: 'Taking your money out',
    answers: {
      'How do I withdraw?':
        'Add a payout account in your own legal name, choose an amount and confirm with your PIN. You see the fee before you confirm.',
      'Is there a limit?':
        'Until you verify your identity you can withdraw ₦50,000 or GH₵1,000 in total. Verify it in Account to lift that limit.',
      'What happens if a withdrawal fails?': 'The amount and its fee go back to your wallet.',
    },
  },
  {
    title: 'Security & Account',
    description: 'Keeping your account yours',
    answers: {
      'How do I protect my account?':
        'Set a transaction PIN and turn on two-factor authentication in Account. We will never ask for your password, PIN or codes.',
      'Can I change my legal name?':
        'Until it is linked to your bank account or identity. After that, open a ticket with a document that shows the new name.',
      'How do I close my account?':
        'Choose Delete my account in Account. It closes after 30 days; until then you can withdraw your money or change your mind.',
    },
  },
  {
    title: 'Trouble & Support',
    description: 'When something goes wrong',
    answers: {
      'I lost my connection during a game.':
        'Keep playing. Your score is kept on your phone and sent when you are back online, as long as the tournament is still open.',
      'How do I reach a person?':
        'Open a support ticket. We usually reply within 24 hours, and you can reopen a resolved ticket for 30 days.',
    },
  },
];

export function faqRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/faqs', async (request): Promise<FaqCategory[]> => {
    // The player is not used, because the answer does not depend on who asks; the call is here for
    // the sign-in check alone.
    signedIn(service, request);
    // `answers` is split off so that it is not sent beside `faq_contents`, which carries the same
    // texts as a list. Positions count from 0: the first topic is `topic-0` and its second
    // question is `question-1`. Question numbers start again in each topic, so a question id
    // identifies something only together with its topic.
    return TOPICS.map(({ answers, ...topic }, idx) => ({
      ...topic,
      _id: `topic-${idx}`,
      idx,
      faq_contents: Object.entries(answers).map(([question, answer], place) => ({
        _id: `question-${place}`,
        idx: place,
        question,
        answer,
      })),
    }));
  });
}
