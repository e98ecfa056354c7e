import { useTheme } from 'react-native-paper';

import type { AppTheme } from './themes';

/** The theme that the app base handed to the nearest provider. */
export function useAppTheme(): AppTheme {
  return useTheme<AppTheme>();
}
