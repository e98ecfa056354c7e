import { MD3DarkTheme, MD3LightTheme, type MD3Theme } from 'react-native-paper';

import { darkColors, lightColors, sharedColors } from './themeColors';
import { darkGradients, lightGradients, type AppThemeGradients } from './themeGradients';

export type AppThemeColors = MD3Theme['colors'] & typeof sharedColors & typeof darkColors;

export type AppTheme = Omit<MD3Theme, 'colors'> & {
  readonly colors: AppThemeColors;
  readonly gradients: AppThemeGradients;
};

// The component library's controls read the same keys, so they use the app's colours.
const shared = {
  version: 3,
  isV3: true,
  roundness: 3,
  animation: { scale: 1, defaultAnimationDuration: 1000 },
} as const;

/** The library draws its raised surfaces in these; the app has one surface for all sheets and dialogs. */
function elevationOf(surface: string): MD3Theme['colors']['elevation'] {
  return { level0: 'transparent', level1: surface, level2: surface, level3: surface, level4: surface, level5: surface };
}

export const darkTheme: AppTheme = {
  ...MD3DarkTheme,
  ...shared,
  colors: { ...MD3DarkTheme.colors, ...sharedColors, ...darkColors, elevation: elevationOf(darkColors.sheetSurface) },
  gradients: darkGradients,
};

const lightTheme: AppTheme = {
  ...MD3LightTheme,
  ...shared,
  colors: {
    ...MD3LightTheme.colors,
    ...sharedColors,
    ...lightColors,
    elevation: elevationOf(lightColors.sheetSurface),
  },
  gradients: lightGradients,
};

/** For components outside the theme provider, or that look the same in both themes. */
export const publicTheme = darkTheme;
/** @public */
export const protectedTheme = darkTheme;

export type SystemScheme = 'light' | 'dark';

/** The light theme when it is chosen, directly or through the system setting; otherwise the dark one. */
export function resolveTheme(themeMode: 'system' | SystemScheme, systemScheme?: SystemScheme | null): AppTheme {
  const scheme = themeMode === 'system' ? systemScheme : themeMode;
  return scheme === 'light' ? lightTheme : darkTheme;
}
