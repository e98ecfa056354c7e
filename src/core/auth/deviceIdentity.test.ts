const mockSecure = new Map<string, string>();

jest.mock('@/platform/secureStore', () => ({
  getItem: async (key: string) => mockSecure.get(key) ?? null,
  setItem: async (key: string, text: string) => void mockSecure.set(key, text),
}));

test.each([
  ['its own key', { qlr_device_id_v1: 'kept' }, 'kept'],
  ['the session record', { qlr_auth_tokens_v1: '{"deviceId":"kept"}' }, 'kept'],
  ['nowhere', {}, null],
])('the device id comes from %s and stays', async (_, stored, expected) => {
  jest.resetModules();
  mockSecure.clear();
  for (const [key, text] of Object.entries(stored)) mockSecure.set(key, text);
  const { ensureDeviceId, getDeviceId }: typeof import('./deviceIdentity') = require('./deviceIdentity');

  const provisional = getDeviceId();
  const id = await ensureDeviceId();
  expect(id).toBe(expected ?? provisional);
  expect(getDeviceId()).toBe(id);
  expect(mockSecure.get('qlr_device_id_v1')).toBe(id);
});
