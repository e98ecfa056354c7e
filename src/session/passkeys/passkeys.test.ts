import { GENERAL_APP_ERROR } from '@/core/constants';
import { fakeService } from '@/core/testing/fakeService';

import { postWebauthnLoginOptions } from './passkeyApi';
import { explainWebauthnError, signInWithWebauthn } from './passkeys';

test.each([
  ['InvalidStateError', 0, /none — so that key cannot sign you in/],
  ['InvalidStateError', 2, /^This device is already set up/],
  ['NotReadableError', 0, /does not have one yet/],
  ['UnknownError', undefined, /any passkey you already have still works/],
  ['SecurityError', undefined, /Make sure you are on 127\.0\.0\.1:4100 and not/],
  ['SomethingElse', undefined, /^Biometric setup could not be completed\.$/],
])('%s with %s passkeys is explained', (name, count, text) => {
  expect(explainWebauthnError(name, undefined, count)).toMatch(text);
});

test('passkeys are unsupported; the wrappers omit an empty e-mail and fail with the general error text', async () => {
  expect(await signInWithWebauthn()).toEqual({
    ok: false,
    message: 'This browser does not support biometric sign-in.',
  });
  const { requests } = fakeService({ 'POST /v1/auth/webauthn/login/options': null });
  await expect(postWebauthnLoginOptions('')).rejects.toMatchObject({ message: GENERAL_APP_ERROR });
  expect(requests[0]?.body).toEqual({});
});
