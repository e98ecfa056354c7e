// Fallback error texts, shown when the service sends no message.

export const GENERAL_APP_ERROR = 'Something went wrong while processing your request. Please try again';
export const FETCH_WALLETS_ERROR = 'Something went wrong while fetching your wallets. Please try again';
export const FETCH_HOME_ERROR = 'Something went wrong while loading your homepage. Please try again';
/** @public */
export const APP_SOCIAL_LOGIN_AUTHORIZE_ERROR =
  'We are unable to initiate the requested social login at the moment. Please try again later';
export const APP_SOCIAL_LOGIN_CALLBACK_ERROR =
  'We are unable to finalize your social login at the moment. Please try again later';
export const APP_EMAIL_LOGIN_CALLBACK_ERROR =
  'We are unable to finalize your login at the moment. Please try again later';
/**
 * Takes its text from APP_EMAIL_LOGIN_CALLBACK_ERROR by reference, so an edit there changes this
 * message too. It has to stay below that constant, because a const can't be read before its
 * declaration has run.
 */
export const APP_BIOMETRIC_LOGIN_CALLBACK_ERROR = APP_EMAIL_LOGIN_CALLBACK_ERROR;
export const APP_BIOMETRIC_ACTIVATION_CALLBACK_ERROR =
  'We are unable to finalize your biometric activation at the moment. Please try again later';
export const APP_EMAIL_INITIATE_CREATE_ACCOUNT_CALLBACK_ERROR =
  'We are unable to process your sign up at the moment. Please try again later';
export const APP_EMAIL_COMPLETE_CREATE_ACCOUNT_CALLBACK_ERROR =
  'We are unable to complete your sign up at the moment. Please try again later';
export const APP_AUTH_LOGOUT_ERROR = 'We are unable to complete your sign out at the moment. Please try again later';
export const APP_EMAIL_VALIDATE_CREATE_ACCOUNT_CALLBACK_ERROR =
  'We are unable to validate your sign up details at the moment. Please try again later';
export const APP_PASSWORD_RESET_ERROR =
  'We are unable to complete your password reset at the moment. Please try again later';

/**
 * `as const` keeps each value a literal type: 'weak' would otherwise widen to string, which an
 * option typed as a union of levels doesn't accept.
 */
export const BIOMETRICS_CONFIG = {
  promptMessage: 'Confirm Biometrics',
  fallbackLabel: 'Use device PIN',
  disableDeviceFallback: false,
  biometricsSecurityLevel: 'weak',
  cancelLabel: 'Cancel',
} as const;

/**
 * Differs from BIOMETRICS_CONFIG in the prompt, the fallback label and the level, which is
 * 'strong' here. The device fallback stays enabled in both, so keep the two apart when changing
 * one.
 */
export const TRANSACTION_BIOMETRICS_CONFIG = {
  promptMessage: 'Confirm this transaction',
  fallbackLabel: 'Use PIN',
  disableDeviceFallback: false,
  biometricsSecurityLevel: 'strong',
  cancelLabel: 'Cancel',
} as const;

/** The widest content column, in layout points. */
export const APP_MAX_SCREEN_WIDTH = 1080;
export const PAGE_LOADER_SIZE = 50;

/** One "+", a dial code of 1 to 4 digits, then 9 to 11 digits. */
export const VALID_PHONE_REGEX = '^[+]{1}[0-9]{1,4}[0-9]{9,11}$';
/**
 * Forms a range with MAX_PASSWORD_LEN, 8 to 128. These are bare numbers: the comparison that uses
 * them decides whether the two ends themselves pass.
 */
export const MIN_PASSWORD_LEN = 8;
export const MAX_PASSWORD_LEN = 128;
