import { MD3DarkTheme, MD3LightTheme, type MD3Theme } from 'react-native-paper';

import { darkColors, lightColors, sharedColors } from './themeColors';
import { darkGradients, lightGradients, type AppThemeGradients } from './themeGradients';

export type AppThemeColors = MD3Theme['colors'] & typeof sharedColors & typeof darkColors;

export type AppTheme = Omit<MD3Theme, 'colors'> & {
  readonly colors: AppThemeColors;
  readonly gradients: AppThemeGradients;
};

// The kit's own controls read the same names, so they draw in the app's colours.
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

/** For what stands outside the theme provider or looks the same in every mode. */
export const publicTheme = darkTheme;
/** @public */
export const protectedTheme = darkTheme;

export type SystemScheme = 'light' | 'dark';

/** Dark unless the player, or the phone the player told us to follow, asks for light. */
export function resolveTheme(themeMode: 'system' | SystemScheme, systemScheme?: SystemScheme | null): AppTheme {
  const scheme = themeMode === 'system' ? systemScheme : themeMode;
  return scheme === 'light' ? lightTheme : darkTheme;
}
