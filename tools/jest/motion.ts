// The animation library's Jest mock lacks `useReducedMotion`, which in tests is always off, and its `makeMutable` returns
// the bare value, without the `get` and `set` of a shared one.
jest.mock('react-native-reanimated/mock', () => {
  const mock = jest.requireActual('react-native-reanimated/mock');
  return { ...mock, makeMutable: mock.useSharedValue, useReducedMotion: () => false };
});
