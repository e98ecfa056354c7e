import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { InferOutput } from 'valibot';

import { validRows } from '@/core/api/schemas';
import { DBInstance } from '@/core/device/database';
import { ItemYesNoEnum, ProcessStatusEnum, StoreEntitiesEnum } from '@/core/enums';
import { isObject, isString } from '@/core/text/textUtils';

import { getDeviceId } from './deviceIdentity';
import {
  type OwnedCredential,
  readBiometricCredential,
  readSecureAuthTokens,
  type SecureAuthTokens,
  yesNoOrEmpty,
} from './secureRecords';
import { userIdOf } from './userId';
import { type userFields, userRecord } from './userRecord';

/** The service's user record, kept whole. */
export type AuthUser = Readonly<InferOutput<typeof userFields>>;

type AppInitData = Readonly<Record<(typeof APP_INIT_KEYS)[number], string>>;

type SupportView = { readonly readOnly: true; readonly ticketRef: string; readonly expiresAt: string };

export type AuthState = {
  isLoggedIn: boolean;
  token: string | null;
  refreshToken: string | null;
  /** After a sign-out it holds the e-mail alone. */
  user?: AuthUser | null;
  deviceId: string;
  isLoginProcessing: boolean;
  /** Empty while the player has not decided. */
  enabledBiometricAuth: ItemYesNoEnum | '';
  biometricAuthToken?: string;
  /** Whose account the biometric credential opens. */
  biometricUserId?: string;
  postLoginRedirect: string | null;
  /** COMPLETED once the stored session has been loaded. */
  storeInitStatus: ProcessStatusEnum;
  appInitData: Partial<AppInitData> | null;
  /** The session on this device was ended by the player or by the service, or is about to be. */
  signedOut?: boolean;
  otp_user?: Readonly<Record<string, unknown>> | null;
  supportView?: SupportView | null;
};

type SetAuthPayload = Pick<AuthState, 'isLoggedIn' | 'token' | 'refreshToken' | 'user'> & {
  readonly deviceId?: string;
  readonly appInitData?: Partial<AppInitData> | null;
  readonly isLoginProcessing?: boolean;
  /** The credential of a biometric sign-in. */
  readonly biometricAuthToken?: string | null;
  readonly otp_user?: Readonly<Record<string, unknown>> | null;
};

type BiometricPayload = Pick<AuthState, 'enabledBiometricAuth'> &
  Partial<Pick<AuthState, 'isLoggedIn' | 'token' | 'refreshToken' | 'user' | 'deviceId'>> & {
    readonly biometricAuthToken?: string | null;
  };

/** The session as the local table keeps it; no token is ever in it. */
export type StoredAuth = {
  readonly user?: AuthUser;
  readonly deviceId: string;
  readonly enabledBiometricAuth: ItemYesNoEnum | '';
  readonly signedOut: boolean;
  readonly postLoginRedirect: string | null;
};

const APP_INIT_KEYS = [
  'APP_ADMIN_EMAIL',
  'APP_API_VERSION',
  'APP_SUPPORT_EMAIL',
  'GOOGLE_CLIENT_ID',
  'APPLE_CLIENT_ID',
  'APPLE_APP_ID',
  'FACEBOOK_CLIENT_ID',
  'FACEBOOK_APP_ID',
  'CLIENT_COUNTRY_CODE',
] as const;

/** @public */
export const WEB_AUTH_SENTINEL = 'web-session';

export const initDBAuthData = createAsyncThunk('auth/initDBAuthData', async () => {
  const db = await DBInstance.platformDBInstance.connect();
  const authEntity = await db.getAppStoreEntity(StoreEntitiesEnum.AUTH);
  const secureTokens = await readSecureAuthTokens();
  const biometricCredential = await readBiometricCredential();
  return { authEntity, secureTokens, biometricCredential };
});

const authSlice = createSlice({
  name: 'auth',
  initialState: (): AuthState => ({
    isLoggedIn: false,
    token: null,
    refreshToken: null,
    user: null,
    deviceId: getDeviceId(),
    isLoginProcessing: false,
    enabledBiometricAuth: '',
    postLoginRedirect: null,
    storeInitStatus: ProcessStatusEnum.PROCESSING,
    appInitData: Object.fromEntries(APP_INIT_KEYS.map((key) => [key, ''])),
  }),
  reducers: {
    /** Opens the session. Every sign-in flow ends here. */
    setAuth(state, { payload }: PayloadAction<SetAuthPayload>) {
      state.supportView = null;
      state.isLoggedIn = payload.isLoggedIn;
      state.token = payload.token;
      state.refreshToken = payload.refreshToken;
      state.user = payload.user;
      state.otp_user = payload.otp_user ?? null;
      state.isLoginProcessing = false;
      if (payload.isLoggedIn) state.signedOut = false;
      const opensThisAccount = payload.biometricAuthToken || state.biometricUserId === userIdOf(payload.user);
      if (!opensThisAccount) forgetBiometrics(state);
      if (payload.appInitData !== undefined) state.appInitData = payload.appInitData;
    },
    setLogout(state) {
      endSession(state);
      state.signedOut = true;
      if (state.enabledBiometricAuth !== ItemYesNoEnum.YES) state.enabledBiometricAuth = '';
      state.user = { email: state.user?.email ?? '' };
    },
    /**
     * The next start restores no session, whatever the service has by then: the player is signing out, or has cancelled a
     * sign-in half way.
     */
    endStoredSession(state) {
      state.signedOut = true;
    },
    resetAuth(state) {
      endSession(state);
      state.user = null;
    },
    setRefreshedTokens(state, { payload }: PayloadAction<Pick<AuthState, 'token' | 'refreshToken'>>) {
      state.token = payload.token;
      state.refreshToken = payload.refreshToken;
    },
    /** Updates the signed-in player's record. One that was loaded for an earlier player is ignored. */
    setUser(state, { payload }: PayloadAction<AuthUser | null>) {
      const [held, given] = [userIdOf(state.user), userIdOf(payload)];
      // A support view learns whose account it shows from this action.
      const isOtherPlayer = !state.supportView && held !== '' && given !== '' && given !== held;
      if (!state.signedOut && !isOtherPlayer) state.user = payload;
    },
    setLoginProcessing(state, { payload }: PayloadAction<boolean>) {
      state.isLoginProcessing = payload;
    },
    /** Stores the biometric choice and, with YES, the activation's tokens. Omitted fields keep their values. */
    setEnableBiometricAuth(state, { payload }: PayloadAction<BiometricPayload>) {
      state.enabledBiometricAuth = payload.enabledBiometricAuth;
      if (payload.enabledBiometricAuth !== ItemYesNoEnum.YES) return;
      state.isLoggedIn = payload.isLoggedIn ?? state.isLoggedIn;
      state.token = payload.token ?? state.token;
      state.refreshToken = payload.refreshToken ?? state.refreshToken;
      if (payload.user) state.user = { ...state.user, ...payload.user };
      if (payload.biometricAuthToken) state.biometricAuthToken = payload.biometricAuthToken;
      state.biometricUserId = userIdOf(state.user);
    },
    setDisableBiometricAuth(state) {
      state.enabledBiometricAuth = ItemYesNoEnum.NO;
    },
    /** Turns biometric sign-in back on when the player's credential is still stored, unless they chose NO. */
    restoreBiometricEnrolment(state, { payload }: PayloadAction<string | null | undefined>) {
      if (state.enabledBiometricAuth === ItemYesNoEnum.NO || !payload) return;
      state.enabledBiometricAuth = ItemYesNoEnum.YES;
      state.biometricAuthToken ||= payload;
      state.biometricUserId = userIdOf(state.user);
    },
    setSupportView(state, { payload }: PayloadAction<{ readonly token: string } & Omit<SupportView, 'readOnly'>>) {
      state.isLoggedIn = true;
      state.token = payload.token;
      state.refreshToken = null;
      state.signedOut = false;
      state.isLoginProcessing = false;
      state.supportView = { readOnly: true, ticketRef: payload.ticketRef, expiresAt: payload.expiresAt };
    },
    updateAppInitData(state, { payload }: PayloadAction<Partial<AppInitData> | null>) {
      state.appInitData = payload;
    },
    setPostLoginRedirect(state, { payload }: PayloadAction<string | null | undefined>) {
      state.postLoginRedirect = payload || null;
    },
    clearPostLoginRedirect(state) {
      state.postLoginRedirect = null;
    },
    setAuthToken(state, { payload }: PayloadAction<string | null>) {
      state.token = payload;
    },
    setLoggedIn(state, { payload }: PayloadAction<boolean>) {
      state.isLoggedIn = payload;
    },
    setRefreshToken(state, { payload }: PayloadAction<string | null>) {
      state.refreshToken = payload;
    },
    setOtpUser(state, { payload }: PayloadAction<Readonly<Record<string, unknown>> | null>) {
      state.otp_user = payload;
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(initDBAuthData.pending, (state) => {
        state.storeInitStatus = ProcessStatusEnum.PROCESSING;
      })
      .addCase(initDBAuthData.rejected, (state) => {
        state.storeInitStatus = ProcessStatusEnum.COMPLETED;
        state.deviceId = getDeviceId();
      })
      .addCase(initDBAuthData.fulfilled, (state, { payload }) => {
        state.storeInitStatus = ProcessStatusEnum.COMPLETED;
        mergeStored(state, payload.authEntity?.value, payload.secureTokens, payload.biometricCredential);
      });
  },
});

export const {
  setAuth,
  setLogout,
  endStoredSession,
  resetAuth,
  setRefreshedTokens,
  setUser,
  setLoginProcessing,
  setEnableBiometricAuth,
  setDisableBiometricAuth,
  restoreBiometricEnrolment,
  setSupportView,
  updateAppInitData,
  setPostLoginRedirect,
  clearPostLoginRedirect,
} = authSlice.actions;
/** @public */
export const { setAuthToken, setLoggedIn, setRefreshToken, setOtpUser } = authSlice.actions;

export const authReducer = authSlice.reducer;

let rememberedToken: string | null = null;
let lastUserId = '';

/**
 * The token that screens pass to requests and use as an effect dependency. It stays the signed-in user's first token,
 * so a rotation triggers no reload; the interceptor puts the current token on each request.
 */
export function selectAuthToken({ auth }: { readonly auth: AuthState }): string | null {
  const token = auth.token ?? null;
  if (!token || !auth.isLoggedIn) {
    rememberedToken = null;
    lastUserId = '';
    return token;
  }
  const userId = userIdOf(auth.user);
  const isOtherUser = userId !== '' && lastUserId !== '' && userId !== lastUserId;
  if (!rememberedToken || isOtherUser) rememberedToken = token;
  if (userId) lastUserId = userId;
  return rememberedToken;
}

/** Validates the session row of the local table. Null when `value` is not an object. */
export function toStoredAuth(value: unknown): StoredAuth | null {
  if (!isObject(value)) return null;
  return {
    user: validRows(userRecord, [value.user]).at(0),
    deviceId: isString(value.deviceId) ? value.deviceId : '',
    enabledBiometricAuth: yesNoOrEmpty(value.enabledBiometricAuth),
    signedOut: value.signedOut === true,
    postLoginRedirect: isString(value.postLoginRedirect) ? value.postLoginRedirect : null,
  };
}

/** A credential on this phone opens another player's account. The choice to have none stays. */
function forgetBiometrics(state: AuthState): void {
  if (state.enabledBiometricAuth === ItemYesNoEnum.YES) state.enabledBiometricAuth = '';
  state.biometricAuthToken = '';
}

function endSession(state: AuthState): void {
  state.isLoggedIn = false;
  state.token = null;
  state.refreshToken = null;
  state.otp_user = null;
  state.isLoginProcessing = false;
  state.supportView = null;
}

/**
 * Merges the stored session into the state: tokens from secure storage, the user from the local table. A separately
 * stored biometric credential overrides the biometric choice of both.
 */
function mergeStored(
  state: AuthState,
  value: unknown,
  secure: SecureAuthTokens | null,
  biometricCredential: OwnedCredential | null,
): void {
  const local = toStoredAuth(value);
  const credential = biometricCredential?.credential ?? '';
  const choices = [secure?.enabledBiometricAuth, local?.enabledBiometricAuth];
  const choice =
    credential || choices.includes(ItemYesNoEnum.YES)
      ? ItemYesNoEnum.YES
      : choices.includes(ItemYesNoEnum.NO)
        ? ItemYesNoEnum.NO
        : '';
  const biometricToken = credential || secure?.biometricAuthToken || '';

  if (!(state.isLoggedIn && state.token)) {
    // A sign-out that happened while the stored session was being read holds too.
    const signedOut = Boolean(state.signedOut || secure?.signedOut || local?.signedOut);
    const session = secure?.isLoggedIn && secure.token && !signedOut ? secure : null;
    // The local table may have missed the last change of player: the app was killed, or the disk was full.
    const isOwn = !secure || secure.userId === userIdOf(local?.user);
    if (!state.signedOut) state.user = isOwn ? local?.user : null;
    state.signedOut = signedOut;
    state.isLoggedIn = session !== null;
    state.token = session?.token ?? null;
    state.refreshToken = session?.refreshToken ?? null;
    state.otp_user = null;
    state.enabledBiometricAuth = choice;
    state.biometricAuthToken = biometricToken;
    state.postLoginRedirect = local?.postLoginRedirect ?? null;
  }
  if (credential) {
    state.enabledBiometricAuth = ItemYesNoEnum.YES;
    state.biometricAuthToken ||= credential;
  } else if (!state.enabledBiometricAuth && choice) {
    state.enabledBiometricAuth = choice;
    state.biometricAuthToken ||= biometricToken;
  }
  state.biometricUserId = biometricCredential?.userId;
  state.deviceId = secure?.deviceId || local?.deviceId || getDeviceId();
}
