// Report every font as loaded: an icon renders only once its font is, which would be after the test's assertions.
jest.mock('expo-font', () => ({ ...jest.requireActual('expo-font'), isLoaded: () => true }));
