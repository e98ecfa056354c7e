/*
 * Signs players in through Google or Facebook along two paths that meet in signInWith. In the
 * browser, the consent page stores an identity in service.world.socialGrants under a random code
 * and sends that code back to the app, and the login route then redeems it. The phone's own
 * sign-in skips the grant and posts a signed token that carries the identity itself. Either way
 * the result is a SocialIdentity, whose address decides between admitting a known player and
 * creating a new one.
 */
import { randomUUID } from 'node:crypto';

import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import jwt from 'jsonwebtoken';
import * as v from 'valibot';

import type { AuthAnswer } from '../../../src/session/sessionApi';
import { playerByEmail } from '../../core/players';
import { bodyOf, queryOf, textOrEmpty } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { TOKEN_KEY } from '../../http/tokenKey';
import type { Service } from '../../service';
import { countryCode } from './playerRules';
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

/**
 * The end is exclusive: a code redeemed 299,999 ms after it was given still works, and at 300,000
 * ms it is refused.
 */
const GRANT_MS = 5 * 60 * 1000;

const NAMES: Record<Provider, string> = { google: 'Google', facebook: 'Facebook' };

/** Where a consent may lead: the app itself, in any of its builds. */
const REDIRECT = /^(brevanto(-preview)?:\/|exp:\/\/|https?:\/\/(localhost|127\.0\.0\.1)(:\d+)?(\/|$))/;

/** A browser's consent brings `code` and `state`; the phone's own sign-in brings one of the tokens. */
type SocialSignIn = v.InferOutput<typeof socialSignIn>;
/**
 * One schema serves both paths, so a request may leave out the fields of the path it doesn't use.
 * A filled `code` is what selects the browser path.
 */
const socialSignIn = v.object({
  code: v.optional(v.string()),
  state: textOrEmpty,
  identity_token: textOrEmpty,
  access_token: textOrEmpty,
  referral_code: textOrEmpty,
  country_code: countryCode,
});

export function socialSignInRoutes(api: FastifyInstance, service: Service): void {
  for (const provider of ['google', 'facebook'] as const) {
    api.post(`/v1/auth/login/${provider}`, async (request, reply): Promise<AuthAnswer> => {
      // The flag is read on every request, so switching it takes effect without registering the
      // routes again. The refusal comes before the body is parsed.
      if (!service.world.platform.flags.social_login_enabled)
        throw new Refusal(403, 'This way of signing in is paused for now.');
      const fields = bodyOf(request, socialSignIn);
      // An empty code counts as no code, so such a request is judged by its token instead.
      const identity = fields.code
        ? redeemCode(service, provider, fields.code, fields.state)
        : readNativeToken(provider, fields);
      return { auth: signInWith(service, request, reply, identity, fields) };
    });
  }
}

/** Plays the provider's part in the browser: one page that asks who signs in, without any password. */
export function consentPage(http: FastifyInstance, service: Service): void {
  // One address serves both steps. The form has no action or method, so the browser submits it
  // back here by GET, this time with an e-mail address in the query.
  http.get('/v1/auth/social-login/authorize', async (request, reply) => {
    const query = queryOf(request, v.record(v.string(), v.string()));
    const { client_id: provider, redirect_uri: target = '', state = '', name: fullName = '' } = query;
    // The target is checked before the form is shown and again on submission, since both steps
    // pass here. The pattern demands a port, a slash or the end straight after the host:
    // localhost:8081/ matches, while localhost.example/ doesn't.
    if ((provider !== 'google' && provider !== 'facebook') || !REDIRECT.test(target)) {
      return reply.status(400).send({ message: 'Unknown client_id or redirect_uri.' });
    }
    // The address becomes the key for finding a player later, so spaces and capitals are removed
    // here. A missing or blank address leads to the form and creates no grant.
    const email = (query.email ?? '').trim().toLowerCase();
    if (email === '') return reply.type('text/html; charset=utf-8').send(consentHtml(NAMES[provider], query));

    const code = randomUUID();
    // The first word becomes the first name and the remainder the last name: "One Two Three" gives
    // "One" and "Two Three". A single word leaves the last name empty, and an empty name leaves
    // both empty.
    const [firstName = '', ...rest] = fullName.trim().split(/\s+/);
    const identity: SocialIdentity = { provider, email, firstName, lastName: rest.join(' ') };
    // The state is kept beside the identity because redeemCode compares it with the one that the
    // app posts along with the code.
    service.world.socialGrants.set(code, { identity, state, givenAt: service.clock.now() });
    const back = new URL(target);
    // Setting the parameters through the URL object encodes them and keeps other parameters that
    // the target already has; one with the same name is replaced.
    for (const [name, value] of Object.entries({ code, state, login_provider: provider }))
      back.searchParams.set(name, value);
    return reply.redirect(back.href);
  });
}

/** A token as the phone's own sign-in would give it; the control address hands them out. */
export function signNativeToken(identity: SocialIdentity): string {
  // The audience has to be the one that readNativeToken demands, or verification there fails. The
  // lifetime is in seconds, so a token lasts one hour.
  return jwt.sign({ ...identity }, TOKEN_KEY, { audience: 'native-sign-in', expiresIn: 3600 });
}

/**
 * Turns a browser code into the identity stored for it, or refuses with the same message whatever
 * the reason, be it an unknown code, another provider, a different state or a late arrival.
 */
function redeemCode(service: Service, provider: Provider, code: string, state: string): SocialIdentity {
  const grant = service.world.socialGrants.get(code);
  // Deleting comes before the checks, so a code is used up even by a failed attempt. Moving this
  // below the refusal would let a code be tried repeatedly with different states.
  service.world.socialGrants.delete(code);
  // The provider comparison has to stay first: for an unknown code it is already false, so the
  // later parts never read fields of a missing grant.
  const valid =
    grant?.identity.provider === provider && grant.state === state && service.clock.now() < grant.givenAt + GRANT_MS;
  if (!valid) throw new Refusal(400, `${NAMES[provider]} did not confirm this sign-in. Please try again.`);
  return grant.identity;
}

function readNativeToken(provider: Provider, fields: SocialSignIn): SocialIdentity {
  // The two providers deliver their token in different fields: Google's is the identity token,
  // Facebook's the access token.
  const token = provider === 'google' ? fields.identity_token : fields.access_token;
  try {
    // Verification throws for a bad signature, an expired token, another audience or an empty
    // string, and the catch turns these into the refusal below. The result is the whole payload,
    // so besides the identity it holds the token's own claims, such as its expiry.
    const identity = jwt.verify(token, TOKEN_KEY, {
      algorithms: ['HS256'],
      audience: 'native-sign-in',
    }) as unknown as SocialIdentity;
    // Tokens of both providers share one key and one audience, so this comparison is what keeps a
    // Google token from working on the Facebook route.
    if (identity.provider === provider) return identity;
  } catch {
    // An unreadable token is refused like a token of another provider.
  }
  throw new Refusal(400, `${NAMES[provider]} did not confirm this sign-in. Please try again.`);
}

/**
 * Admits the verified owner of the address, or creates an account for it. An unverified account
 * with the same address is removed first, so that the new one doesn't stand beside it.
 */
function signInWith(
  service: Service,
  request: FastifyRequest,
  reply: FastifyReply,
  identity: SocialIdentity,
  fields: SocialSignIn,
) {
  const invite = fields.referral_code;
  const known = playerByEmail(service, identity.email);
  if (known?.user.is_email_verified === 'Yes') {
    // An invitation counts for new accounts, so an existing player is told that it was ignored.
    // With an empty code the spread adds nothing to the answer.
    return { ...admit(service, request, reply, known), ...(invite && { referral_ignored: 'existing_account' }) };
  }
  // Somebody else may have typed this address and chosen a password before its owner came.
  if (known) service.world.players.delete(known.user.id);
  const player = addPlayer(
    service,
    { ...identity, countryCode: fields.country_code, phone: '', dateOfBirth: '' },
    invite,
  );
  // The provider has vouched for the address, so no separate confirmation is needed. The mark also
  // makes the next sign-in take the branch for known players instead of replacing this account.
  player.user.is_email_verified = 'Yes';
  player.user.loginProvider = identity.provider;
  return { ...admit(service, request, reply, player), new_account: true };
}

/**
 * Submitting a GET form replaces the query of the address, so the parameters received so far are
 * repeated as hidden fields. Without them the second step would lose the provider, the target and
 * the state.
 */
function consentHtml(provider: string, query: Readonly<Record<string, string>>): string {
  const kept = Object.entries(query).map(
    ([name, value]) => `<input type="hidden" name="${escape(name)}" value="${escape(value)}">`,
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
  // The ampersand has to be replaced first. Otherwise a quotation mark, already turned into
  // &quot;, would have its own ampersand escaped again and end up as &amp;quot;.
  return text.replaceAll('&', '&amp;').replaceAll('"', '&quot;').replaceAll('<', '&lt;');
}
