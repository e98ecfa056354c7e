/*
 * Serves helper routes that hand over what a flow would otherwise need a phone, a mailbox or a
 * form for: an open session, the demo passwords, the next TOTP code, the last e-mailed code and a
 * signed social token. The session route uses the same `openSession` and `issueTokens` as the
 * ordinary sign-in. The code routes read the state that the public routes write, so a whole flow
 * can be completed from outside.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { namedPlayer } from '../../core/players';
import { bodyOf, queryOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { issueTokens, openSession } from '../../http/sessions';
import { DEMO_ACCOUNTS } from '../../seed/players';
import type { Service } from '../../service';
import { nextTotp } from '../security/secondFactor';
import { lastEmailCode } from './emailCodes';
import { signNativeToken } from './socialSignIn';

/**
 * Lower case matters because `lastEmailCode` compares addresses exactly, and sign-up stores them
 * in lower case.
 */
const byEmail = v.object({ email: v.pipe(v.string(), v.toLowerCase()) });

/**
 * Without an `email` the session belongs to the first demo account. A negative `access_seconds`
 * gives an access token that has expired already.
 */
const sessionRequest = v.object({
  email: v.optional(v.string(), DEMO_ACCOUNTS[0].email),
  device_id: v.optional(v.string(), ''),
  access_seconds: v.optional(v.number()),
});

const socialRequest = v.object({
  provider: v.optional(v.picklist(['google', 'facebook']), 'google'),
  email: v.string(),
  name: v.optional(v.string(), 'Ngozi Ade'),
});

export function sessionControl(control: FastifyInstance, service: Service): void {
  /** Signs a player in. */
  control.post('/session', async (request) => {
    const { email, device_id, access_seconds } = bodyOf(request, sessionRequest);
    const player = namedPlayer(service, email);
    const session = openSession(service, player, { id: device_id, platform: 'android', address: request.ip });
    const tokens = issueTokens(service, session, access_seconds);
    return { access_token: tokens.access, refresh_token: tokens.refresh, user: player.user };
  });

  /** The demo accounts with their passwords. */
  control.get('/accounts', async () => ({ accounts: DEMO_ACCOUNTS }));

  /** A second-factor code that the next sign-in takes. */
  control.get('/totp', async (request) => {
    const player = namedPlayer(service, queryOf(request, byEmail).email);
    if (player.totpSecret === '') throw new Refusal(404, 'This player has no second factor.');
    return { code: nextTotp(service, player) };
  });

  /** The last code that was e-mailed to an address. */
  control.get('/code', async (request) => {
    const { email } = queryOf(request, byEmail);
    // An address can hold one code for each purpose at the same time; the one sent last wins.
    const code = lastEmailCode(service, email);
    if (!code) throw new Refusal(404, `No code was sent to ${email}.`);
    return { code };
  });

  /** A token as the phone's own Google or Facebook sign-in gives it. */
  control.get('/social', async (request) => {
    const { provider, email, name } = queryOf(request, socialRequest);
    // The first two words are used: "Ama Nana Boateng" gives Ama and Nana.
    const [firstName = '', lastName = ''] = name.split(' ');
    return { token: signNativeToken({ provider, email, firstName, lastName }) };
  });
}
