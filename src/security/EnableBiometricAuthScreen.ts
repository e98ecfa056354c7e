import type { ComponentType } from 'react';

/** Not built yet; until then the signed-in area shows its drawer in its place. */
export const EnableBiometricAuthScreen: ComponentType<{ readonly redirectUrl: string }> | null = null;
