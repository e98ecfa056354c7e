import { createSlice } from '@reduxjs/toolkit';

import { ProcessStatusEnum } from '@/core/text/enums';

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
  today: null,
  free_game_used_today: false,
  status: ProcessStatusEnum.IDLE,
  stale: false,
  error: null,
  open_now: { groups: [], leaderboards: [], status: ProcessStatusEnum.IDLE, error: null },
};

const homeSlice = createSlice({ name: 'home', initialState, reducers: {} });

export const homeReducer = homeSlice.reducer;
