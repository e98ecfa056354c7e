import { createAsyncThunk, createSlice, type Dispatch, type PayloadAction } from '@reduxjs/toolkit';

import { createLatestLoad, type LoadHow } from '@/core/api/latestLoad';
import { loadFailureText } from '@/core/api/loadRetry';
import { type AuthState, selectAuthToken } from '@/core/auth/authSlice';
import { empty } from '@/core/text/textUtils';

import { isPlayerWalletCurrency, type WalletCurrency, type WalletType } from './currencies';
import { walletApi } from './walletApi';

/** Amounts are whole minor units. A player holds at most one wallet of a currency. */
export type Wallet = {
  readonly currency: WalletCurrency;
  readonly wallet_type: WalletType;
  /** Absent or "ACTIVE": a usable wallet. */
  readonly status?: string;
  readonly balance: number;
  readonly bonus_balance?: number;
  readonly bonus_expires_at?: string | null;
  readonly on_its_way?: number;
  /** What older answers call `on_its_way`. */
  readonly pending_balance?: number;
  readonly on_hold?: number;
  readonly owed?: number;
  readonly currency_symbol?: string;
};

export type WalletState = {
  /** Only wallets in player currencies, in the service's order. */
  wallets: readonly Wallet[];
  activeWallet: Wallet | null;
  activeWalletCurrency: string | null;
  /** The player chose it, here or on another device: it outranks the default. */
  activeWalletIsExplicit: boolean;
  isLoading: boolean;
  hasLoaded: boolean;
  error: string | null;
};

type WithWallet = { readonly wallet: WalletState };
type WithSession = WithWallet & { readonly auth: AuthState };
type FetchedWallets = { readonly wallets: readonly Wallet[]; readonly preferred: string | null };

const FETCH_FAILED = 'Failed to fetch user wallets';

const latestWallets = createLatestLoad<FetchedWallets>();

/** A thunk that never rejects: a failure goes to `error`. Loads overlap around every payment, and the newest one holds. */
export const fetchWallets =
  (how: LoadHow = 'reload') =>
  async (dispatch: Dispatch, getState: () => WithSession) => {
    const token = selectAuthToken(getState());
    if (!token) return void dispatch(walletsFailed('No auth token found'));
    const failure = await latestWallets[how]({
      async send() {
        dispatch(walletsAsked());
        const { wallets, preferred_wallet_currency: preferred } = (await walletApi.fetchWallets(token)).data;
        // Every player has a wallet from sign-up on, so an empty list is a bad response.
        if (!wallets || empty(wallets)) throw new Error(FETCH_FAILED);
        return { wallets, preferred: preferred ?? null };
      },
      take: (answer) => dispatch(walletsFetched(answer)),
    });
    if (failure) dispatch(walletsFailed(failure.message ?? loadFailureText(failure, FETCH_FAILED)));
  };

/** Makes the wallet active immediately, then saves the choice on the service. A failed save is ignored. */
export const persistActiveWalletCurrency = createAsyncThunk<string, string, { readonly state: WithSession }>(
  'wallet/persistActiveWalletCurrency',
  async (code, { dispatch, getState }) => {
    dispatch(setActiveWalletCurrency(code));
    const token = selectAuthToken(getState());
    if (token) await walletApi.setActiveWallet(token, code).catch(() => undefined);
    return code;
  },
);

const initialState: WalletState = {
  wallets: [],
  activeWallet: null,
  activeWalletCurrency: null,
  activeWalletIsExplicit: false,
  isLoading: false,
  hasLoaded: false,
  error: null,
};

const walletSlice = createSlice({
  name: 'wallet',
  initialState,
  reducers: {
    /** Takes the list that the device has kept. The load that failed before it was read has still failed. */
    setWallets: (state, { payload }: PayloadAction<readonly Wallet[] | null | undefined>) =>
      withWallets(state, payload ?? [], null),
    setActiveWalletCurrency(state, { payload }: PayloadAction<string>) {
      const wallet = state.wallets.find(({ currency }) => currency === payload);
      if (!wallet) return;
      state.activeWallet = wallet;
      state.activeWalletCurrency = payload;
      state.activeWalletIsExplicit = true;
    },
    updateWalletBalance(state, { payload }: PayloadAction<{ readonly currency: string; readonly balance: number }>) {
      const { currency, balance } = payload;
      for (const wallet of [...state.wallets, state.activeWallet]) {
        if (wallet?.currency === currency) wallet.balance = balance;
      }
    },
    clearWallets: () => initialState,
    walletsAsked(state) {
      state.isLoading = true;
      state.error = null;
    },
    walletsFailed(state, { payload }: PayloadAction<string>) {
      state.isLoading = false;
      state.error = payload;
    },
    walletsFetched: (state, { payload }: PayloadAction<FetchedWallets>) =>
      withWallets({ ...state, isLoading: false }, payload.wallets, payload.preferred),
  },
});

export const { setWallets, setActiveWalletCurrency, updateWalletBalance, walletsFetched } = walletSlice.actions;
const { walletsAsked, walletsFailed } = walletSlice.actions;
/** @public */
export const { clearWallets } = walletSlice.actions;
export const walletReducer = walletSlice.reducer;

export const selectWallets = (state: WithWallet) => state.wallet.wallets;
export const selectActiveWallet = (state: WithWallet) => state.wallet.activeWallet;
export const selectActiveWalletCurrency = (state: WithWallet) => state.wallet.activeWalletCurrency;
export const selectLocalWallet = (state: WithWallet) => firstOfType(state, 'LOCAL');
/** @public */
export const selectGlobalWallet = (state: WithWallet) => firstOfType(state, 'GLOBAL');
export const selectWalletLoading = (state: WithWallet) => state.wallet.isLoading;
export const selectWalletsLoaded = (state: WithWallet) => state.wallet.hasLoaded;
/** The first load has ended, well or badly. */
export const selectWalletsSettled = ({ wallet }: WithWallet) => wallet.hasLoaded || wallet.error !== null;
export const selectWalletByCurrency = (code: string | null | undefined) => (state: WithWallet) =>
  state.wallet.wallets.find(({ currency }) => currency === code) ?? null;
/** Gifts are paid in the player's local currency. */
export const selectCanGiftIn = (code: string | null | undefined) => (state: WithWallet) =>
  selectWalletByCurrency(code)(state)?.wallet_type === 'LOCAL';

function firstOfType({ wallet }: WithWallet, type: Wallet['wallet_type']): Wallet | null {
  return wallet.wallets.find(({ wallet_type }) => wallet_type === type) ?? null;
}

/**
 * Stores the list and picks the active wallet: the player's explicit choice while that wallet exists, then the choice
 * saved on the service, then the currently active wallet, then the local one.
 */
function withWallets(state: WalletState, list: readonly Wallet[], preferred: string | null): WalletState {
  const wallets = list.filter(({ currency }) => isPlayerWalletCurrency(currency));
  const held = (code: string | null) => wallets.find(({ currency }) => currency === code);
  const current = held(state.activeWalletCurrency);
  const chosen = (state.activeWalletIsExplicit && current) || held(preferred);
  const activeWallet =
    chosen ?? current ?? wallets.find(({ wallet_type }) => wallet_type === 'LOCAL') ?? wallets[0] ?? null;
  return {
    ...state,
    wallets,
    activeWallet,
    activeWalletCurrency: activeWallet?.currency ?? null,
    activeWalletIsExplicit: state.activeWalletIsExplicit || Boolean(chosen),
    hasLoaded: true,
  };
}
