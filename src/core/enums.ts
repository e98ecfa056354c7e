// Values that travel to and from the service, or sit in the store.

/** @public */
export const TournamentScope = { GLOBAL: 'GLOBAL', LOCAL: 'LOCAL' } as const;
/**
 * Shares its name with the object above, as types and values have separate namespaces; it resolves
 * to 'GLOBAL' | 'LOCAL'.
 */
export type TournamentScope = Value<typeof TournamentScope>;

/**
 * The tiers are plain strings, so comparing them with < goes by the alphabet: 'BRONZE' comes
 * before 'FREE'.
 */
export const TournamentTier = {
  FREE: 'FREE',
  BRONZE: 'BRONZE',
  SILVER: 'SILVER',
  GOLD: 'GOLD',
  PLATINUM: 'PLATINUM',
} as const;
export type TournamentTier = Value<typeof TournamentTier>;

/** @public */
export const GameScreensType = {
  GAMES_SCREEN: 'games_screen',
  GAME_TOURNAMENTS_SCREEN: 'game_tournaments_screen',
  GAME_TOURNAMENT_JOIN_SCREEN: 'game_tournaments_join_screen',
  GAME_TOURNAMENT_JOINED_GROUP_SCREEN: 'game_tournament_joined_group_screen',
  GAME_TOURNAMENT_JOINED_GROUP_PLAY_SCREEN: 'game_tournament_joined_group_play_screen',
} as const;
export type GameScreensType = Value<typeof GameScreensType>;

/** @public */
export const GameGroupPlayStatusEnum = { ACTIVE: 'ACTIVE', ENDED: 'ENDED' } as const;
export type GameGroupPlayStatusEnum = Value<typeof GameGroupPlayStatusEnum>;

/** Also the last segment of the sign-in path. */
export const UserLoginProviderEnum = {
  GOOGLE: 'google',
  FACEBOOK: 'facebook',
  APPLE: 'apple',
  TWITTER: 'twitter',
  LINKEDIN: 'linkedin',
  EMAIL: 'email',
  BIOMETRIC: 'biometric',
} as const;
export type UserLoginProviderEnum = Value<typeof UserLoginProviderEnum>;

/**
 * Takes its values from UserLoginProviderEnum, so each of them can be passed wherever a login
 * provider is expected.
 */
export const SocialProvidersEnum = {
  GOOGLE: UserLoginProviderEnum.GOOGLE,
  FACEBOOK: UserLoginProviderEnum.FACEBOOK,
  APPLE: UserLoginProviderEnum.APPLE,
} as const;
export type SocialProvidersEnum = Value<typeof SocialProvidersEnum>;

/**
 * FormTypes.EMAIL and UserLoginProviderEnum.EMAIL are both 'email', so the compiler won't notice
 * if one is used for the other.
 */
export const FormTypes = { EMAIL: 'email', OTP: 'otp', PASSWORD: 'password' } as const;
export type FormTypes = Value<typeof FormTypes>;

/** @public */
export enum BiometricsAuthenticationType {
  /**
   * Numeric, unlike the string objects around it; counting from 1 keeps every member truthy.
   */
  FINGERPRINT = 1,
  FACIAL_RECOGNITION = 2,
  IRIS = 3,
}

/** @public */
export enum BiometricsSecurityLevel {
  /**
   * Zero is falsy, so a plain truth test treats NONE like a missing level. The numbers rise in the
   * order of declaration.
   */
  NONE = 0,
  SECRET = 1,
  BIOMETRIC_WEAK = 2,
  BIOMETRIC_STRONG = 3,
}

/** @public */
export const AppModalsStoreDialogTypeEnum = { ALERT: 'alert', CONFIRM: 'confirm' } as const;
export type AppModalsStoreDialogTypeEnum = Value<typeof AppModalsStoreDialogTypeEnum>;

export const AppModalsStoreAlertTypeEnum = {
  INFO: 'info',
  ERROR: 'error',
  SUCCESS: 'success',
  WARNING: 'warning',
} as const;
export type AppModalsStoreAlertTypeEnum = Value<typeof AppModalsStoreAlertTypeEnum>;

/** Entity ids of the rows of the local table. */
export const StoreEntitiesEnum = {
  APP_LOADING: 'app_loading',
  AUTH: 'auth',
  GAMES: 'games',
  GAME_SYNC: 'game_sync',
  APP_CACHE: 'app_cache',
} as const;
/**
 * EntityId builds on this union: a row is named 'games', or 'games:' and a part's name.
 * partsRange('games') runs up to 'games;', which leaves 'game_sync' out.
 */
export type StoreEntitiesEnum = Value<typeof StoreEntitiesEnum>;

/**
 * NONE is an ordinary non-empty string, so a truth test doesn't tell it from a real action.
 */
export const FeaturedCarouselCtaEnum = {
  NONE: 'NONE',
  OPEN_TOURNAMENT: 'OPEN_TOURNAMENT',
  OPEN_URL: 'OPEN_URL',
  OPEN_GAME: 'OPEN_GAME',
  OPEN_SCREEN: 'OPEN_SCREEN',
} as const;
export type FeaturedCarouselCtaEnum = Value<typeof FeaturedCarouselCtaEnum>;

export const ProcessStatusEnum = {
  IDLE: 'idle',
  PROCESSING: 'processing',
  COMPLETED: 'completed',
  FAILED: 'failed',
} as const;
export type ProcessStatusEnum = Value<typeof ProcessStatusEnum>;

/**
 * Both values are truthy: compare with YES instead of testing the value itself.
 */
export const ItemYesNoEnum = { YES: 'Yes', NO: 'No' } as const;
export type ItemYesNoEnum = Value<typeof ItemYesNoEnum>;

export const DevicePlatformEnum = { ANDROID: 'android', IOS: 'ios', WEB: 'web' } as const;
export type DevicePlatformEnum = Value<typeof DevicePlatformEnum>;

/**
 * The union of an object's values. It depends on `as const`: without that, the string properties
 * widen and the union becomes just string.
 */
type Value<T> = T[keyof T];
