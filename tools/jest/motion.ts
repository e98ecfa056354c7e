// The animation library's Jest mock lacks `useReducedMotion`. In tests it is always off.
jest.mock('react-native-reanimated/mock', () => ({
  ...jest.requireActual('react-native-reanimated/mock'),
  useReducedMotion: () => false,
}));
