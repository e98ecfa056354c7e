import { randomUUID } from 'node:crypto';

import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import jwt from 'jsonwebtoken';

import type { AuthAnswer } from '../../../src/session/sessionApi';
import { playerByEmail } from '../../core/players';
import { fieldsOf, optionalText, type Fields } from '../../http/fields';
import { Refusal } from '../../http/refusal';
import { TOKEN_KEY } from '../../http/tokenKey';
import type { Service } from '../../service';
import { admit } from './signIn';
import { addPlayer } from './signUp';

type Provider = 'google' | 'facebook';

/** What a provider tells about who has signed in there. */
export type SocialIdentity = {
  readonly provider: Provider;
  readonly email: string;
  readonly firstName: string;
  readonly lastName: string;
};

/** A consent that the app has still to collect, once. */
export type SocialGrant = { readonly identity: SocialIdentity; readonly state: string; readonly givenAt: number };

const GRANT_MS = 5 * 60 * 1000;

const NAMES: Record<Provider, string> = { google: 'Google', facebook: 'Facebook' };

/** Where a consent may lead: the app itself, in any of its builds. */
const REDIRECT = /^(brevanto(-preview)?:\/|exp:\/\/|https?:\/\/(localhost|127\.0\.0\.1)(:\d+)?(\/|$))/;

export function socialSignInRoutes(api: FastifyInstance, service: Service): void {
  for (const provider of ['google', 'facebook'] as const) {
    api.post(`/v1/auth/login/${provider}`, async (request, reply): Promise<AuthAnswer> => {
      if (!service.world.platform.flags.social_login_enabled)
        throw new Refusal(403, 'This way of signing in is paused for now.');
      const fields = fieldsOf(request.body);
      const identity = 'code' in fields ? redeemCode(service, provider, fields) : readNativeToken(provider, fields);
      return { auth: signInWith(service, request, reply, identity, fields) };
    });
  }
}

/** Plays the provider's part in the browser: one page that asks who signs in, without any password. */
export function consentPage(http: FastifyInstance, service: Service): void {
  http.get('/v1/auth/social-login/authorize', async (request, reply) => {
    const query = fieldsOf(request.query);
    const provider = optionalText(query, 'client_id');
    const target = optionalText(query, 'redirect_uri');
    if ((provider !== 'google' && provider !== 'facebook') || !REDIRECT.test(target)) {
      return reply.status(400).send({ message: 'Unknown client_id or redirect_uri.' });
    }
    const email = optionalText(query, 'email').trim().toLowerCase();
    if (email === '') return reply.type('text/html; charset=utf-8').send(consentHtml(NAMES[provider], query));

    const code = randomUUID();
    const state = optionalText(query, 'state');
    const [firstName = '', ...rest] = optionalText(query, 'name').trim().split(/\s+/);
    const identity: SocialIdentity = { provider, email, firstName, lastName: rest.join(' ') };
    service.world.socialGrants.set(code, { identity, state, givenAt: service.clock.now() });
    const back = new URL(target);
    for (const [name, value] of Object.entries({ code, state, login_provider: provider }))
      back.searchParams.set(name, value);
    return reply.redirect(back.href);
  });
}

/** A token as the phone's own sign-in would give it; the control address hands them out. */
export function signNativeToken(identity: SocialIdentity): string {
  return jwt.sign({ ...identity }, TOKEN_KEY, { audience: 'native-sign-in', expiresIn: 3600 });
}

function redeemCode(service: Service, provider: Provider, fields: Fields): SocialIdentity {
  const code = optionalText(fields, 'code');
  const grant = service.world.socialGrants.get(code);
  service.world.socialGrants.delete(code);
  const valid =
    grant?.identity.provider === provider &&
    grant.state === optionalText(fields, 'state') &&
    service.clock.now() < grant.givenAt + GRANT_MS;
  if (!valid) throw new Refusal(400, `${NAMES[provider]} did not confirm this sign-in. Please try again.`);
  return grant.identity;
}

function readNativeToken(provider: Provider, fields: Fields): SocialIdentity {
  const token = optionalText(fields, provider === 'google' ? 'identity_token' : 'access_token');
  try {
    const identity = jwt.verify(token, TOKEN_KEY, {
      algorithms: ['HS256'],
      audience: 'native-sign-in',
    }) as unknown as SocialIdentity;
    if (identity.provider === provider) return identity;
  } catch {
    // Answered like a token of another provider.
  }
  throw new Refusal(400, `${NAMES[provider]} did not confirm this sign-in. Please try again.`);
}

function signInWith(
  service: Service,
  request: FastifyRequest,
  reply: FastifyReply,
  identity: SocialIdentity,
  fields: Fields,
) {
  const invite = optionalText(fields, 'referral_code');
  const known = playerByEmail(service, identity.email);
  if (known) {
    known.user.is_email_verified = 'Yes';
    return { ...admit(service, request, reply, known), ...(invite && { referral_ignored: 'existing_account' }) };
  }
  const countryCode = optionalText(fields, 'country_code').toUpperCase() || 'NG';
  const player = addPlayer(service, { ...identity, countryCode, phone: '', dateOfBirth: '' }, invite);
  player.user.is_email_verified = 'Yes';
  player.user.loginProvider = identity.provider;
  return { ...admit(service, request, reply, player), new_account: true };
}

function consentHtml(provider: string, query: Fields): string {
  const kept = Object.entries(query).map(
    ([name, value]) => `<input type="hidden" name="${escape(name)}" value="${escape(String(value))}">`,
  );
  return `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>Sign in with ${provider}</title>
<style>
  body { font: 16px system-ui; max-width: 22rem; margin: 12vh auto; padding: 0 1rem; color: #1c1b2e }
  label { display: block; margin: 1rem 0 } input { font: inherit; width: 100%; padding: .7rem; box-sizing: border-box }
  button { font: inherit; width: 100%; padding: .8rem; border: 0; border-radius: 2rem; color: #fff; background: #7032e2 }
</style>
<h1>Sign in with ${provider}</h1>
<p>This page of the local service stands in for ${provider}. Any address will do.</p>
<form>
  ${kept.join('\n  ')}
  <label>E-mail address <input name="email" type="email" required value="ngozi@brevanto.test"></label>
  <label>Name <input name="name" required value="Ngozi Ade"></label>
  <button>Continue to Brevanto</button>
</form>
</html>`;
}

function escape(text: string): string {
  return text.replaceAll('&', '&amp;').replaceAll('"', '&quot;').replaceAll('<', '&lt;');
}
