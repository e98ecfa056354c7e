/*
 * Turns the app's route files into addresses that a test can open, one list for a signed-in player
 * and one for a visitor. SIGNED_OUT splits the same patterns, so each route lands in exactly one
 * list, and addressOf then fills in its segments and query. The signed-in list needs real records,
 * so each call makes a new deposit and ticket in the running service.
 */
import { readdirSync } from 'node:fs';

import axios from 'axios';

import type { OpenGroupRow } from '../../src/tournaments/rowTypes';

type Texts = Partial<Record<string, string>>;

const ROUTES_FOLDER = 'src/routes/(app)';
/**
 * Matches '/' alone and whatever begins with '/auth', but not '/user'.
 */
const SIGNED_OUT = /^\/($|auth)/;
/** The service seeds this started group, with the demo account in it. */
const GROUP_ID = 'group-2048';

/** The address of every route for a signed-in player, naming real records of the demo account. */
export async function signedInRoutes(origin: string): Promise<string[]> {
  const records = await demoRecords(origin);
  const queries = {
    '/invite': '?ref=QLR000002',
    '/play': '?slug=2048',
    '/user/games/info': '?slug=2048',
    '/user/support/live-chat': `?ticketId=${records.ticketId}`,
    '/user/tournaments/detail': `?id=${records.tournamentId}`,
    '/user/wallet/deposit-return': `?tx_ref=${records.depositReference}`,
  };
  return routePatterns()
    .filter((pattern) => !SIGNED_OUT.test(pattern))
    .map((pattern) => addressOf(pattern, records, queries));
}

export function signedOutRoutes(): string[] {
  const queries = {
    '/auth/[...complete-reset-password]': '?emailParam=ada%40brevanto.test',
  };
  return routePatterns()
    .filter((pattern) => SIGNED_OUT.test(pattern))
    .map((pattern) => addressOf(pattern, { '...complete-reset-password': 'complete-reset-password' }, queries));
}

/** Read from the route files, so that a new route can't be forgotten: "/user/join/[code]". */
function routePatterns(): string[] {
  // For example, 'user/(tabs)/index.tsx' loses its group folder and then '/index.tsx', which gives
  // '/user'; a top-level 'index.tsx' gives '/'. Sorting keeps the list independent of the order in
  // which the folder is read.
  return readdirSync(ROUTES_FOLDER, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.tsx') && !file.endsWith('_layout.tsx'))
    .map((file) => `/${file.replace(/\(\w+\)\//g, '').replace(/(^|\/)index\.tsx$|\.tsx$/, '')}`)
    .sort();
}

function addressOf(pattern: string, segments: Texts, queries: Texts): string {
  const path = pattern.replace(/\[(.+?)\]/g, (_, name: string) => {
    const value = segments[name];
    // Stops a route with a new segment, or a record that came back without its id, from turning
    // into an address with "undefined" in it.
    if (value === undefined) throw new Error(`${pattern} needs a value for [${name}].`);
    return value;
  });
  // Queries are looked up by the pattern, brackets included, not by the finished path.
  return path + (queries[pattern] ?? '');
}

/** Finds the seeded records that routes name, and makes those that the seed lacks. */
async function demoRecords(origin: string) {
  const device_id = 'route-list';
  const session = await axios.post<{ access_token: string }>(`${origin}/__control/session`, { device_id });
  const headers = { authorization: `Bearer ${session.data.access_token}`, 'x-api-key': 'Bearer test', device_id };
  // A call with a body is a POST, one without a GET. The first `data` is the body that axios
  // received, the second the field that holds the answer.
  const call = async <Answer>(url: string, data?: object) =>
    (await axios<{ data: Answer }>({ baseURL: origin, url, method: data ? 'POST' : 'GET', headers, data })).data.data;

  const deposit = await call<{ tx_ref: string }>('/v1/payments/deposit/start', {
    amount: 1000,
    currency: 'NGN',
    rail: 'bank_transfer',
    redirect_url: 'brevanto://user/wallet/deposit-return',
  });
  // Credited at once, so the deposit-return route names a payment that has an outcome.
  await axios.post(`${origin}/__control/deposits/settle`, { outcome: 'credit', tx_ref: deposit.tx_ref });
  const { ticket } = await call<{ ticket: { id: string } }>('/v1/support/tickets', {
    category: 'wallet',
    subject: 'A deposit is late',
    body: 'I sent the money an hour ago and my balance is the same.',
  });
  const { groups } = await call<{ groups: OpenGroupRow[] }>('/v1/groups/open');
  const hosted = groups.find(({ kind }) => kind === 'hosted');
  const { group } = await call<{ group: { invite_code: string } }>(`/v1/groups/${hosted?.group_id}`);
  const { conversations } = await call<{ conversations: { id: string }[] }>('/v1/conversations');
  const { records } = await call<{ records: { _id: string }[] }>('/v1/user/transactions');
  return {
    code: group.invite_code,
    conversationId: conversations[0]?.id,
    depositReference: deposit.tx_ref,
    groupId: GROUP_ID,
    ticketId: ticket.id,
    tournamentId: hosted?.tournament_id,
    transactionId: records[0]?._id,
  };
}
