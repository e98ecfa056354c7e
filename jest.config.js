const { watchPlugins: _interactiveOnly, ...expo } = require('jest-expo/android/jest-preset');

const [babelJest, babelOptions] = expo.transform['\\.[jt]sx?$'];
const alias = {
  '^@/platform/runtimeSettings$': '<rootDir>/tools/jest/runtimeSettings.ts',
  '^@/(.*)$': '<rootDir>/src/$1',
  '^@assets/(.*)$': '<rootDir>/assets/$1',
};

// The compiler's memoising is part of how our components behave, so tests draw them compiled;
// without it an effect that depends on a plain function runs for ever.
const compiled = [
  babelJest,
  {
    ...babelOptions,
    caller: { ...babelOptions.caller, supportsReactCompiler: true },
    plugins: [require.resolve('./tools/jest/importAsRequire')],
  },
];

/** @type {import('jest').Config} */
module.exports = {
  // A failed request in a child process kills it and hides the reason.
  workerThreads: true,
  // The first test of a file also pays for compiling its modules or starting a service.
  testTimeout: 120_000,
  projects: [
    {
      displayName: 'logic',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/{src,service,tools,e2e}/**/*.test.ts'],
      transform: { ...expo.transform, '\\.[jt]sx?$': [babelJest, babelOptions] },
      transformIgnorePatterns: [
        '/node_modules/(?!(cookie|expo|@expo|react-native|@react-native|lottie-react-native)[^/]*/)',
      ],
      moduleNameMapper: alias,
      setupFiles: ['<rootDir>/tools/jest/browserStorage.ts'],
      // Of each platform module the browser's twin: node has what most of them ask for.
      moduleFileExtensions: ['web.ts', 'ts', 'tsx', 'js', 'jsx', 'json', 'node'],
    },
    {
      ...expo,
      displayName: 'screens',
      testMatch: ['<rootDir>/{src,e2e}/**/*.test.tsx'],
      setupFiles: [
        ...expo.setupFiles,
        '<rootDir>/tools/jest/foreground.ts',
        '<rootDir>/tools/jest/loadedFaces.ts',
        '<rootDir>/tools/jest/motion.ts',
      ],
      transform: { '/src/.+\\.tsx?$': compiled, ...expo.transform },
      moduleNameMapper: {
        // The phone's player doesn't load outside a phone; without a browser's sounds every cue stays silent.
        '^@/platform/audio$': '<rootDir>/src/platform/audio.web.ts',
        // Nor does its push package.
        '^@/platform/push$': '<rootDir>/src/platform/push.web.ts',
        ...alias,
        ...expo.moduleNameMapper,
      },
      // These offer the phone modules that Node can't read as they are.
      transformIgnorePatterns: expo.transformIgnorePatterns.map((pattern) =>
        pattern.replace('(?!(', '(?!(react-redux|@reduxjs|immer|redux|reselect|lottie-react-native|'),
      ),
      resolver: 'react-native-worklets/jest/resolver.js',
    },
  ],
};
