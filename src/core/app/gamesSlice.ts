/*
 * Redux slice with the current score of each game. `fetchDBGamesData` reads the stored row from
 * the local database, and its fulfilled case takes over the score of '2048' alone. The reducers
 * change memory only and save nothing.
 */
import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { DBInstance } from '@/core/device/database';
import { StoreEntitiesEnum } from '@/core/enums';
import { isObject } from '@/core/text/textUtils';

type GamesState = Record<'2048' | 'candy-match', { currentScore: number }>;

/** @public */
export const fetchDBGamesData = createAsyncThunk('games/fetchDBGamesData', async () => {
  const db = await DBInstance.platformDBInstance.connect();
  return db.getAppStoreEntity(StoreEntitiesEnum.GAMES);
});

const initialState: GamesState = { '2048': { currentScore: 0 }, 'candy-match': { currentScore: 0 } };

const gamesSlice = createSlice({
  name: 'games',
  initialState,
  reducers: {
    updateCurrentScore(state, { payload }: PayloadAction<number>) {
      state['2048'].currentScore = payload;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(fetchDBGamesData.fulfilled, (state, { payload }) => {
      const game = isObject(payload?.value) ? payload.value['2048'] : undefined;
      // '120' becomes 120, while a missing or unreadable score becomes NaN and then 0. If the row
      // has no object for this game, the score in the state stays.
      if (isObject(game)) state['2048'].currentScore = Number(game.currentScore) || 0;
    });
  },
});

/** @public */
export const { updateCurrentScore } = gamesSlice.actions;
export const gamesReducer = gamesSlice.reducer;
