// The animation library's own stand-in for tests lacks this hook: nobody asks for less motion.
jest.mock('react-native-reanimated/mock', () => ({
  ...jest.requireActual('react-native-reanimated/mock'),
  useReducedMotion: () => false,
}));
