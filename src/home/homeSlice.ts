import { createSlice } from '@reduxjs/toolkit';

import { ProcessStatusEnum } from '@/core/enums';

/** Today's programme, as far as other areas read it. */
type HomeToday = {
  /** The currency code of the programme. */
  readonly corridor?: string;
};

const initialState = {
  featured_carousel: [],
  live_tournaments: [],
  games: [],
  leaderboard: [],
  top_scorers: [],
  recent_activity: [],
  my_active_groups: [],
  my_past_games: [],
  recent_transactions: [],
  today: null as HomeToday | null,
  free_game_used_today: false,
  status: ProcessStatusEnum.IDLE,
  stale: false,
  error: null,
  open_now: { groups: [], leaderboards: [], status: ProcessStatusEnum.IDLE, error: null },
};

const homeSlice = createSlice({ name: 'home', initialState, reducers: {} });

export const homeReducer = homeSlice.reducer;

export function selectHomeToday({ home }: { readonly home: typeof initialState }): HomeToday | null {
  return home.today;
}
