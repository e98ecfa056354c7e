import { readdirSync } from 'node:fs';

import { screen } from '@testing-library/react-native';
import axios from 'axios';
import type { ComponentType } from 'react';

import type { AuthUser } from '@/core/auth/authSlice';
import { followSession } from '@/core/auth/sessionEpoch';
import type { FakeRoutes } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';
import { useWalletList } from '@/wallet/useHeaderWallet';

import { startLocalService } from '../../tools/localService';

const SCREENS = 'src/routes/(app)/(protected)/user';
/** A Saturday evening in Lagos, when the pots, the free game and Game Night are all on. */
const NOW = '2026-03-07T19:20:00Z';
/** The seeded player who has gifts and payout accounts. */
const PLAYER = { email: 'sade@brevanto.test', device_id: 'recording' };
/** Longer than any debounce or minimum loading time, and shorter than any poll. */
const SETTLE_MS = 900;

/** The route file of every signed-in screen outside the game room. */
export const SCREEN_FILES = readdirSync(SCREENS, { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.tsx') && !file.endsWith('_layout.tsx'))
  .sort();

type Call = <T>(method: string, url: string, body?: unknown, query?: object) => Promise<T>;
type DrawnElement = { readonly type: string; readonly props: Record<string, unknown>; readonly children: Drawn };
type Drawn = null | string | readonly Drawn[] | DrawnElement;

/**
 * Starts the local service, and opens screens on recordings of its answers. Each opening has an empty store and fake
 * timers, so it takes a fraction of a page load and the screen has settled when `open` resolves.
 */
export async function startRecording() {
  const service = await startLocalService();
  const client = axios.create({ baseURL: service.origin, validateStatus: null });
  await client.post('/__control/reset', { now: NOW });
  const session = (await client.post<{ access_token: string; user: AuthUser }>('/__control/session', PLAYER)).data;
  const headers = {
    authorization: `Bearer ${session.access_token}`,
    'x-api-key': 'Bearer test',
    device_id: PLAYER.device_id,
  };
  const call: Call = async (method, url, data, params) =>
    (await client.request({ method, url, data, params, headers })).data.data;
  const params = await furnish(call);

  async function open(file: string, routes: FakeRoutes) {
    const { default: Screen } = require(`../../${SCREENS}/${file}`) as { default: ComponentType };
    // A new session, so that nothing that an earlier opening has loaded is reused.
    followSession({ isLoggedIn: false });
    const options = { routes, params, user: session.user, overlay: <Frame />, now: Date.parse(NOW) };
    const app = await renderScreen(<Screen />, options);
    await app.pass(SETTLE_MS);
    const texts = textsOf(screen.toJSON() as Drawn);
    app.unmount();
    jest.useRealTimers();
    // The mocks of native modules remember every call, and through its arguments every screen that was drawn.
    jest.clearAllMocks();
    return { texts, requests: app.service.requests };
  }

  /** The service's answers to all that the screen asks, and what it then shows. An answer may lead to more requests. */
  async function record(file: string, answers: FakeRoutes = {}): Promise<{ answers: FakeRoutes; texts: string[] }> {
    const { texts, requests } = await open(file, answers);
    const unanswered = requests.filter(({ route }) => !(route in answers));
    for (const { route, body, query } of unanswered) {
      const [method = '', path = ''] = route.split(' ');
      answers[route] = await call(method, path, body, query);
    }
    return unanswered.length > 0 ? record(file, answers) : { answers, texts };
  }

  return { open, record, stop: service.stop };
}

/** Adds the records that the seed lacks. Returns the route parameters of all screens; each reads those it knows. */
async function furnish(call: Call): Promise<Record<string, string>> {
  const question = { category: 'wallet', subject: 'A question', body: 'Where is my deposit?' };
  const { ticket } = await call<{ ticket: { id: string } }>('POST', '/v1/support/tickets', question);
  await call('POST', `/v1/support/tickets/${ticket.id}/messages`, { body: 'It was on Friday.' });
  const holder = { first_name: 'Sade', middle_name: '', last_name: 'Bello', identity_value: '22212345678' };
  await call('POST', '/v1/payments/static-account', { ...holder, identity_type: 'bvn', consent: true });

  const { groups } = await call<{ groups: [{ tournament_id: string; invite_code: string }] }>('GET', '/v1/groups/open');
  const { records } = await call<{ records: [{ _id: string }] }>('GET', '/v1/user/transactions');
  return {
    id: groups[0].tournament_id,
    tournamentId: groups[0].tournament_id,
    code: groups[0].invite_code,
    groupId: 'group-2048',
    slug: '2048',
    ticketId: ticket.id,
    conversationId: 'community-ng',
    transactionId: records[0]._id,
  };
}

/** In the app the frame loads the wallets for every screen. */
function Frame() {
  useWalletList();
  return null;
}

/** Every text and spoken label, with "[alert]" for an error banner and "[progressbar]" for a skeleton or a spinner. */
function textsOf(node: Drawn): string[] {
  if (node === null) return [];
  if (typeof node === 'string') return [node];
  if (!('type' in node)) return node.flatMap(textsOf);
  const { props, type, children } = node;
  const label = props['aria-label'] ?? props.accessibilityLabel;
  const role = type === 'ActivityIndicator' ? 'progressbar' : (props.role ?? props.accessibilityRole);
  return [
    ...(role === 'alert' || role === 'progressbar' ? [`[${role}]`] : []),
    ...(typeof label === 'string' ? [label] : []),
    ...(type === 'Text' ? [textsOf(children).join('')] : textsOf(children)),
  ];
}
