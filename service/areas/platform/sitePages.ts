/*
 * Serves a fixed table of texts as small HTML pages. Each page is put together once, when the
 * routes are registered, and its handlers then send that same string, so a change to the table
 * needs a restart.
 */
import type { FastifyInstance } from 'fastify';

/** By path: the title, then each paragraph's HTML. */
const PAGES = {
  '/official-rules': [
    'Official Rules',
    'Players must be 18 or over. Everybody in a game plays the same board, and only the score decides the places.',
    'The entries, less the fee shown before you join, make the prize pool. Equal scores share the places that they tie for.',
    'Every score is checked by replaying its moves. A score that fails the check is not ranked.',
  ],
  '/privacy': [
    'Privacy policy',
    'We hold your account details, payments, games, messages and support tickets, to run the service and to meet the law on money services.',
    'Other players never see your date of birth, your contact details or your documents. You can get a copy of your data in the app, under Account.',
  ],
  '/terms': [
    'Terms of service',
    'One account for each person, in your own legal name. Keep your password and PIN to yourself, and play your own games.',
    '<strong id="chat">Chat rules.</strong> No abuse, threats, spam or requests for money or personal details. Press and hold a message to report it.',
  ],
  '/data-deletion': [
    'Data deletion policy',
    'Choose Delete my account in the app, under Account. After 30 days your personal details are erased; until then you can sign in and keep the account.',
    'Transactions, identity checks and tournament results are kept for 7 years, as the law requires, without your name, email or phone number.',
  ],
  '/refunds': [
    'Return &amp; refund policy',
    'The entry of a cancelled game goes back to your wallet in full, and so do the amount and the fee of a withdrawal that fails.',
    'The entry of a game that was played is not refunded. If you think something went wrong, open a support ticket.',
  ],
  '/community': [
    'Brevanto Community',
    'The local service has no community site. The community chats are in the app, under Messages.',
  ],
  '/download': ['Download Brevanto', 'The local service offers no Android package. Build one with npm run android.'],
} as const;

/** Short forms of the web site's pages, so that the app's links lead somewhere. */
export function sitePages(http: FastifyInstance): void {
  // The first entry of a list is the title and the rest are paragraphs, however many there are.
  for (const [path, [title, ...paragraphs]] of Object.entries(PAGES)) {
    // Texts go in unescaped. That lets the terms carry an element with the id `chat`, which a link
    // to `/terms#chat` jumps to, and it is why a plain ampersand must be written as an entity in
    // the table. The title is used twice, for the tab and for the heading. The empty `data:` icon
    // spares the browser a request for a favicon.
    const page = `<!doctype html>
<html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title><link rel="icon" href="data:,">
<main style="max-width: 36em; margin: auto; padding: 16px; font: 16px/1.5 system-ui, sans-serif">
<h1>${title}</h1>${paragraphs.map((text) => `<p>${text}</p>`).join('')}</main>`;
    // Fastify takes a path with a slash at its end for another route by default, so `/terms` and
    // `/terms/` are registered separately.
    for (const url of [path, `${path}/`]) http.get(url, async (_request, reply) => reply.type('text/html').send(page));
  }
}
