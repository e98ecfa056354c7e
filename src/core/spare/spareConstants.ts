/*
 * Holds plain values without logic, apart from the redirect URIs, which are joined to `WEB_ORIGIN`
 * when the module loads. The three cell tables share one set of keys, the powers of two from 2 to
 * 2048, so a new key belongs in all three.
 */
import { WEB_ORIGIN } from '@/core/settings/settings';

// Shared constants that nothing in the app reads yet.

export const VALID_EMAIL_REGEX = '^[A-Za-z0-9._%+-]+@[A-Za-z0-9.-]+\\.[A-Za-z]{2,}$';
export const MAX_INVALID_PASSWORD_COUNT = 5;
export const MAX_INVALID_OTP_COUNT = 5;
export const OTP_EXPIRY_SECONDS = 3600;
export const RESEND_OTP_DELAY_SECONDS = 60;
export const APP_TIMEZONE = 'Africa/Lagos';

export const GOOGLE_AUTH_URL = 'https://accounts.google.com/o/oauth2/v2/auth';
export const APPLE_AUTH_URL = 'https://appleid.apple.com/auth/authorize';
/**
 * `WEB_ORIGIN` must not end in a slash, or the path would start with two.
 */
export const GOOGLE_REDIRECT_URI = `${WEB_ORIGIN}/api/auth/callback`;
export const APPLE_REDIRECT_URI = `${WEB_ORIGIN}/api/auth/apple/callback`;

export const theme = {
  backgroundPrimary: '#FAF8EF',
  backgroundSecondary: '#BBAC9F',
  backgroundTertiary: '#CCC1B3',
  textPrimary: '#766E65',
  fonts: { bold: 'ClearSans-Bold', regular: 'ClearSans-Regular' },
} as const;

export const MARGIN = 5;
export const BOARD_WIDTH_MULTIPLIER = 0.85;
export const BOARD_SIZE = 4;
export const ANIMATION_DURATION = 100;

export const CELL_COLORS = {
  2: '#fcefe6',
  4: '#f2e8cb',
  8: '#f5b682',
  16: '#f29446',
  32: '#ff775c',
  64: '#e64c2e',
  128: '#ede291',
  256: '#fce130',
  512: '#ffdb4a',
  1024: '#f0b922',
  2048: '#fad74d',
} as const;

export const CELL_NUMBER_COLORS = {
  2: '#695c57',
  4: '#695c57',
  8: '#ffffff',
  16: '#ffffff',
  32: '#ffffff',
  64: '#ffffff',
  128: '#ffffff',
  256: '#ffffff',
  512: '#ffffff',
  1024: '#ffffff',
  2048: '#ffffff',
} as const;

/**
 * The size falls with the number of digits: 50 for one, 45 for two, 35 for three and 25 for four.
 */
export const CELL_NUMBER_FONT_SIZE = {
  2: 50,
  4: 50,
  8: 50,
  16: 45,
  32: 45,
  64: 45,
  128: 35,
  256: 35,
  512: 35,
  1024: 25,
  2048: 25,
} as const;
