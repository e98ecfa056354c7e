import { postWebauthnLoginOptions } from './passkeyApi';
import { explainWebauthnError, signInWithWebauthn } from './passkeys';

const mockPost = jest.fn();
jest.mock('@/core/api/AppClientApi', () => ({
  AppClientApi: {
    setUrl: () => ({ setHeader: () => ({ setPostData: (body: unknown) => ({ post: () => mockPost(body) }) }) }),
  },
}));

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

test('the client says no; its calls post no empty address and fail with a text of ours', async () => {
  expect(await signInWithWebauthn()).toEqual({
    ok: false,
    message: 'This browser does not support biometric sign-in.',
  });
  mockPost.mockResolvedValue({ data: { success: true } });
  await expect(postWebauthnLoginOptions('')).rejects.toThrow('Something went wrong');
  expect(mockPost).toHaveBeenCalledWith({});
});
