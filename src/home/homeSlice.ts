/*
 * Holds what Home shows, and loads it. One request brings the whole feed, while the open games
 * load apart and keep a status and error of their own. A feed load runs through latestFeed, which
 * merges overlapping calls; its result, fresh or stored, enters the state through withFeed, which
 * decides section by section between old and new rows. Fresh results are also cached, for a later
 * start or a failing line. Failures end as text in the state, and the rows on screen stay.
 */
import { createAsyncThunk, createSlice, type Dispatch, original, type PayloadAction } from '@reduxjs/toolkit';

import type { ApiResponse } from '@/core/api/apiTypes';
import { createLatestLoad, type LoadHow } from '@/core/api/latestLoad';
import { classifyLoadFailure, withLoadRetry } from '@/core/api/loadRetry';
import { messageOf } from '@/core/api/messageOf';
import { type AuthState, selectAuthToken } from '@/core/auth/authSlice';
import { cacheSet } from '@/core/device/appCache';
import { now } from '@/core/device/clock';
import { ProcessStatusEnum } from '@/core/enums';
import type { WalletState } from '@/core/money/walletSlice';
import type { OpenBoardRow, OpenGroupRow } from '@/tournaments/rowTypes';
import { fetchAllOpenGroups } from '@/tournaments/tournamentsApi';

import { homeApi } from './homeApi';
import type { HomeFeed, HomeToday } from './homeTypes';
import {
  HOME_CACHE_KEY,
  HOME_FAILED,
  type HomeLoadResult,
  type HomeSection,
  loadHomeFeed,
  loadStoredFeed,
} from './loadHomeFeed';
import { isTodayCurrent } from './programmeDay';
import { filterActiveGames } from './retiredGames';
import { selectCorridor } from './selectCorridor';

type HomeState = Pick<HomeFeed, ListSection | 'my_active_total' | 'my_past_total' | 'my_groups_capped'> & {
  /** Only ever stored while it is dated today in Lagos. */
  today: HomeToday | null;
  free_game_used_today: boolean;
  status: ProcessStatusEnum;
  /** The last load has failed, or takes long, and what is shown is older. */
  stale: boolean;
  /**
   * Text for the player. It is also set beside a completed status, when an older feed is shown.
   */
  error: string | null;
  open_now: OpenRows & { status: ProcessStatusEnum; error: string | null };
  /** The sections that the service has never managed to send: that they have no rows says nothing. */
  unknown?: readonly ListSection[];
};

/**
 * The lists among the sections. Today's programme is a single record that also depends on the
 * date, so it is merged by a rule of its own.
 */
export type ListSection = Exclude<HomeSection, 'today'>;
type OpenRows = { groups: readonly OpenGroupRow[]; leaderboards: readonly OpenBoardRow[] };
type WithHome = { readonly home: HomeState };
/**
 * Names just the slices that this module reads, so that it needn't know the type of the whole
 * store.
 */
type GetState = () => WithHome & { readonly auth: AuthState; readonly wallet: WalletState };
type ThunkConfig = { readonly state: ReturnType<GetState>; readonly rejectValue: string };

const HOME_STALE_ERROR = "Couldn't refresh · showing what we had";
const OPEN_NOW_ERROR = "Couldn't load open games";
const NO_TOKEN = 'No auth token found';
/** On a line that swallows requests the feed's load takes minutes to fail. An empty screen shows the stored feed after this. */
const STORED_AFTER_MS = 8000;

/**
 * One for each kind of load, shared by all callers: calls can be merged only if they meet in the
 * same object. The open games have their own, so neither load waits for the other.
 */
const latestFeed = createLatestLoad<HomeLoadResult>();
const latestOpenNow = createLatestLoad<OpenRows>();

/** A thunk that never rejects. Every screen may ask for the feed: overlapping loads are merged into one that follows. */
export const fetchHome =
  (how: LoadHow = 'reload') =>
  async (dispatch: Dispatch, getState: GetState) => {
    const token = selectAuthToken(getState());
    if (!token) return void dispatch(homeFailed(NO_TOKEN));
    const corridor = selectCorridor(getState());
    // The corridor is the key. A call for the same one joins the load under way, while a call
    // after a wallet switch starts at once and the older answer is dropped.
    const failure = await latestFeed[how]({
      key: corridor ?? '',
      // The status changes when a request goes out, not when a call is merged into another.
      send() {
        dispatch(homeAsked());
        // Cleared on success and on failure alike, so the stored feed can't turn up after the load
        // has ended.
        const patience = setTimeout(() => void showStored(dispatch, getState), STORED_AFTER_MS);
        return loadHomeFeed(token, corridor).finally(() => clearTimeout(patience));
      },
      // Store and cache are both written here, so an answer that latestFeed drops, such as one
      // that comes after signing out, reaches neither.
      take(result) {
        dispatch(homeLoaded(result));
        // A return to Home tries again what is missing.
        if (result.stale) latestFeed.outdate();
        else void cacheSet(HOME_CACHE_KEY, result.data);
      },
    });
    // The failure is handed back, not thrown, so callers needn't catch anything.
    if (failure) dispatch(homeFailed(failure.message));
  };

async function showStored(dispatch: Dispatch, getState: GetState): Promise<void> {
  const stored = await loadStoredFeed('Slow connection');
  // Looks at the state after the cache has been read, since the real answer may have come in the
  // meantime and must not be covered by an older feed. The request goes on, and its answer later
  // replaces what is put here.
  if (stored && !selectHomeKnown(getState())) dispatch(homeLoaded(stored));
}

export const fetchOpenNow =
  (how: LoadHow = 'reload') =>
  async (dispatch: Dispatch, getState: GetState) => {
    const token = selectAuthToken(getState());
    if (!token) return void dispatch(openNowFailed(NO_TOKEN));
    // Without a key: the request names no corridor, so a wallet switch doesn't make a running load
    // obsolete.
    const failure = await latestOpenNow[how]({
      async send() {
        dispatch(openNowAsked());
        return (await withLoadRetry(() => fetchAllOpenGroups(token))).data;
      },
      take: (rows) => dispatch(openNowLoaded(rows)),
    });
    if (!failure) return;
    // A failure of a known kind leads with its own text, as in "Account paused · couldn't load
    // open games". Any other gets the general sentence.
    const { kind, text } = classifyLoadFailure(failure);
    dispatch(openNowFailed(kind === 'other' ? OPEN_NOW_ERROR : `${text} · couldn't load open games`));
  };

// `homeApi` is read inside functions only: read here, it would build all of Home's schemas before the splash.
/** @public */
export const fetchHomeGames = sectionLoad('fetchHomeGames', (token) => homeApi.fetchHomeGames(token), 'games');
/** @public */
export const fetchHomeLiveTournaments = sectionLoad(
  'fetchHomeLiveTournaments',
  (token) => homeApi.fetchHomeLiveTournaments(token),
  'live tournaments',
);
/** @public */
export const fetchHomeLeaderboard = sectionLoad(
  'fetchHomeLeaderboard',
  (token) => homeApi.fetchHomeLeaderboard(token),
  'leaderboard',
);
/** @public */
export const fetchHomeRecentActivity = sectionLoad(
  'fetchHomeRecentActivity',
  (token) => homeApi.fetchHomeRecentActivity(token),
  'recent activity',
);
/** @public */
export const fetchHomeFeaturedCarousel = sectionLoad(
  'fetchHomeFeaturedCarousel',
  (token) => homeApi.fetchHomeFeaturedCarousel(token),
  'featured carousel',
);

/**
 * The totals and the list of unknown sections are left out: until a feed brings them, the totals
 * are counted from the rows.
 */
const initialState: HomeState = {
  featured_carousel: [],
  live_tournaments: [],
  games: [],
  leaderboard: [],
  top_scorers: [],
  recent_activity: [],
  my_active_groups: [],
  my_past_games: [],
  recent_transactions: [],
  today: null,
  free_game_used_today: false,
  status: ProcessStatusEnum.IDLE,
  stale: false,
  error: null,
  open_now: { groups: [], leaderboards: [], status: ProcessStatusEnum.IDLE, error: null },
};

const homeSlice = createSlice({
  name: 'home',
  initialState,
  reducers: {
    clearHome: (state): HomeState => ({ ...state, ...initialState }),
    // The old rows and the stale mark stay during a reload. Just the error goes, until the outcome
    // is known.
    homeAsked(state) {
      state.status = ProcessStatusEnum.PROCESSING;
      state.error = null;
    },
    // Reads the plain state beneath the Immer draft, and returns a whole new one instead of
    // changing the draft.
    homeLoaded: (state, { payload }: PayloadAction<HomeLoadResult>) => withFeed(original(state) ?? state, payload),
    homeFailed(state, { payload }: PayloadAction<string | undefined>) {
      state.status = ProcessStatusEnum.FAILED;
      // With games on screen the failure makes them stale; with none there is nothing old to speak
      // of. The rows aren't touched, so selectHomeKnown can hold even under a failed status.
      state.stale = state.games.length > 0;
      state.error = payload ?? HOME_FAILED;
    },
    // The groups, the boards and an earlier error stay while the reload runs.
    openNowAsked(state) {
      state.open_now.status = ProcessStatusEnum.PROCESSING;
    },
    openNowLoaded: (state, { payload }: PayloadAction<OpenRows>) => ({
      ...state,
      open_now: { ...payload, status: ProcessStatusEnum.COMPLETED, error: null },
    }),
    openNowFailed(state, { payload }: PayloadAction<string>) {
      state.open_now.status = ProcessStatusEnum.FAILED;
      state.open_now.error = payload;
    },
  },
  extraReducers: (builder) => {
    // Each replaces its one list and leaves the feed's status, error and stale mark alone. Games
    // pass the same filter as those of the full feed, so retired ones can't come in this way.
    builder
      .addCase(fetchHomeGames.fulfilled, (state, { payload }) => ({ ...state, games: filterActiveGames(payload) }))
      .addCase(fetchHomeLiveTournaments.fulfilled, (state, { payload }) => ({ ...state, live_tournaments: payload }))
      .addCase(fetchHomeLeaderboard.fulfilled, (state, { payload }) => ({ ...state, leaderboard: payload }))
      .addCase(fetchHomeRecentActivity.fulfilled, (state, { payload }) => ({ ...state, recent_activity: payload }))
      .addCase(fetchHomeFeaturedCarousel.fulfilled, (state, { payload }) => ({ ...state, featured_carousel: payload }));
  },
});

/** @public */
export const { clearHome } = homeSlice.actions;
/**
 * Not exported: other modules start a load through fetchHome and fetchOpenNow, which keep status,
 * rows and error in step.
 */
const { homeAsked, homeLoaded, homeFailed, openNowAsked, openNowLoaded, openNowFailed } = homeSlice.actions;
export const homeReducer = homeSlice.reducer;

/**
 * These plain reads hand out the stored object itself, so a component renders again only when that
 * part of the state is replaced.
 */
export const selectHomeFeaturedCarousel = ({ home }: WithHome) => home.featured_carousel;
/** @public */
export const selectHomeLiveTournaments = ({ home }: WithHome) => home.live_tournaments;
export const selectHomeGames = ({ home }: WithHome) => home.games;
export const selectHomeLeaderboard = ({ home }: WithHome) => home.leaderboard;
export const selectHomeTopScorers = ({ home }: WithHome) => home.top_scorers;
export const selectHomeRecentActivity = ({ home }: WithHome) => home.recent_activity;
export const selectFreeGameUsedToday = ({ home }: WithHome) => home.free_game_used_today;
export const selectHomeMyGroups = ({ home }: WithHome) => home.my_active_groups;
export const selectHomeMyPastGames = ({ home }: WithHome) => home.my_past_games;
export const selectHomeRecentTransactions = ({ home }: WithHome) => home.recent_transactions;
export const selectHomeToday = ({ home }: WithHome) => home.today;
export const selectHomeStatus = ({ home }: WithHome) => home.status;
/**
 * Also true during a reload over a feed that is already on screen. Whether there is something to
 * show is told by selectHomeKnown.
 */
export const selectHomeLoading = ({ home }: WithHome) => home.status === ProcessStatusEnum.PROCESSING;
/**
 * False as well when there is no record of today.
 */
export const selectEliteLane = ({ home }: WithHome) => home.today?.lane_view === 'ELITE';
export const selectHomeError = ({ home }: WithHome) => home.error;
export const selectHomeStale = ({ home }: WithHome) => home.stale;
export const selectHomeOpenNow = ({ home }: WithHome) => home.open_now;

/** There is a feed to show, be it an old one. */
export const selectHomeKnown = ({ home }: WithHome) =>
  home.status === ProcessStatusEnum.COMPLETED || home.games.length > 0 || home.today !== null;
/**
 * Before the first feed nothing is listed as unknown, so this gives true. It tells an empty
 * section from one that was never sent, not whether the feed has loaded.
 */
export const selectSectionKnown = (name: ListSection) => (state: WithHome) => !state.home.unknown?.includes(name);

/** A new record on every call: select it with `shallowEqual`. */
export const selectHomeMyTotals = ({ home }: WithHome) => ({
  live: home.my_active_total ?? home.my_active_groups.length,
  past: home.my_past_total ?? home.my_past_games.length,
  capped: home.my_groups_capped === true,
});

/**
 * Merges a load result into the state. Sections named in kept weren't delivered, so older content
 * is preferred for them; the others take the new data, even when it is empty.
 */
function withFeed(state: HomeState, { data, kept, missing, stale, reason }: HomeLoadResult): HomeState {
  // A kept section stays as it is if it has rows. With no rows on screen, as after a restart, the
  // result's data is used, which may hold cached rows.
  const from = (name: ListSection) => (kept.includes(name) && state[name].length > 0 ? state : data);
  // All three figures follow the active groups. If those are kept, a known total of 7 stays 7 and
  // doesn't shrink to the number of rows.
  const totals = kept.includes('my_active_groups') ? state : data;
  // In order of preference: the first record dated today in Lagos wins. A kept record from
  // yesterday thus gives way to the result's, and if neither is current, none is stored.
  const days = kept.includes('today') ? [state.today, data.today] : [data.today];
  const staleError = reason ? `${reason} · showing what we had` : HOME_STALE_ERROR;
  // The old state isn't spread in, so a field left out here is lost on the next load; open_now is
  // carried over for that reason. A missing section counts as unknown only if it had no rows
  // before this result.
  return {
    featured_carousel: from('featured_carousel').featured_carousel,
    live_tournaments: from('live_tournaments').live_tournaments,
    games: filterActiveGames(from('games').games),
    leaderboard: from('leaderboard').leaderboard,
    top_scorers: from('top_scorers').top_scorers,
    recent_activity: from('recent_activity').recent_activity,
    my_active_groups: from('my_active_groups').my_active_groups,
    my_past_games: from('my_past_games').my_past_games,
    recent_transactions: from('recent_transactions').recent_transactions,
    my_active_total: totals.my_active_total,
    my_past_total: totals.my_past_total,
    my_groups_capped: totals.my_groups_capped,
    today: days.find((day) => isTodayCurrent(day, now())) ?? null,
    free_game_used_today: data.free_game_used_today === true,
    status: ProcessStatusEnum.COMPLETED,
    stale,
    error: stale ? staleError : null,
    open_now: state.open_now,
    unknown: missing.filter((name) => name !== 'today' && state[name].length === 0) as ListSection[],
  };
}

/** Loads one section by itself; only its success changes the slice. */
function sectionLoad<Row>(name: string, load: (token: string) => Promise<ApiResponse<Row[]>>, subject: string) {
  // The payload is the bare list, which the matching case in the slice stores. Without a token
  // nothing is sent.
  return createAsyncThunk<Row[], void, ThunkConfig>(`home/${name}`, async (_, { getState, rejectWithValue }) => {
    const token = selectAuthToken(getState());
    if (!token) return rejectWithValue(NO_TOKEN);
    // Turns a failure into the text of the rejection. One without a message of its own gives, for
    // the live tournaments, "Failed to fetch live tournaments".
    return load(token).then(
      ({ data }) => data,
      (failure: unknown) => rejectWithValue(messageOf(failure) ?? `Failed to fetch ${subject}`),
    );
  });
}
