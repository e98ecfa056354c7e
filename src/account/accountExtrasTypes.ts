import * as v from 'valibot';

import {
  finiteNumber,
  idText,
  listOf,
  minorUnits,
  numberOrZero,
  optionalFlag,
  optionalId,
  optionalNumber,
  optionalRows,
  optionalText,
  orNull,
  rowsOf,
  rowsOrEmpty,
} from '@/core/api/schemas';

// A successful answer may come without data, so every top-level field here has a default or is optional.

/** @public */
export type MySession = v.InferOutput<typeof mySession>;
const mySession = v.object({
  id: idText,
  /** What `revokeMySession` takes. On the phone that holds the session it equals the session's own device id. */
  deviceId: optionalText,
  devicePlatform: optionalText,
  loginProvider: optionalText,
  userIpAddress: optionalText,
  created: optionalText,
  /** "yes", in any letter case, once the session has ended. */
  isLoggedOut: optionalText,
});

/** A device that is registered for push notifications, with or without a session. */
export type NotificationDevice = v.InferOutput<typeof notificationDevice>;
const notificationDevice = v.object({
  id: idText,
  platform: optionalText,
  device_label: optionalText,
  app_version: optionalText,
  last_seen: optionalText,
  has_session: optionalFlag,
});

export type MySessions = v.InferOutput<typeof mySessions>;
export const mySessions = v.object({
  sessions: optionalRows(mySession),
  devices: rowsOrEmpty(notificationDevice),
});

export type DataExportStatus = v.InferOutput<typeof dataExportStatus>;
export const dataExportStatus = v.object({ can_export: optionalFlag, days_until_next: numberOrZero });

/** @public */
export type ReferralLeaderboardRow = v.InferOutput<typeof referralLeaderboardRow>;
const referralLeaderboardRow = v.object({
  rank: finiteNumber,
  name: v.string(),
  referrals: numberOrZero,
  is_you: optionalFlag,
});

export type ReferralLeaderboard = v.InferOutput<typeof referralLeaderboard>;
export const referralLeaderboard = v.object({
  rows: optionalRows(referralLeaderboardRow),
  your_rank: optionalNumber,
});

/** `current` and `longest` are days in a row; `tokens` are free entries, which are not cash. */
export type DailyStreak = v.InferOutput<typeof dailyStreak>;
export const dailyStreak = v.object({
  current: numberOrZero,
  longest: numberOrZero,
  tokens: numberOrZero,
  token_granted: optionalFlag,
});

/** How a practice score would have done in a real paid group that finished recently. */
export type PracticeNudgeInfo = v.InferOutput<typeof practiceNudgeInfo>;
export const practiceNudgeInfo = v.object({
  rank: finiteNumber,
  entry_fee: minorUnits,
  currency: optionalText,
  /** The prize of that place. */
  would_have_won: minorUnits,
});

export type PlayerLevel = v.InferOutput<typeof playerLevel>;
export const playerLevel = v.object({
  game_id: idText,
  game_name: v.string(),
  /** "ROOKIE", "REGULAR" or "PRO"; `label` is its display word. */
  level: v.string(),
  label: v.string(),
});

/** @public */
export type GameNightTableRow = v.InferOutput<typeof gameNightTableRow>;
const gameNightTableRow = v.object({
  rank: finiteNumber,
  username: optionalText,
  points: numberOrZero,
  me: optionalFlag,
});

const nightEntry = { tournament_id: optionalId, players: optionalNumber, my_group_id: optionalId };

/** Tonight's paid entry. */
export type GameNightEntry = v.InferOutput<typeof gameNightEntry>;
const gameNightEntry = v.object({ ...nightEntry, entry_price: minorUnits });

/** The free warm-up before a Game Night. A player whose level is "PRO" may play but takes no prize. */
export type GameNightWarmup = v.InferOutput<typeof gameNightWarmup>;
const gameNightWarmup = v.object({
  ...nightEntry,
  window: orNull(v.object({ starts_at: optionalText, ends_at: optionalText })),
  /** Bonus amounts by place. */
  prizes: orNull(listOf(minorUnits)),
  me_level: optionalText,
  mine: orNull(v.object({ rank: finiteNumber, paid: optionalFlag })),
  live: optionalFlag,
});

/** There is a Game Night only when `tonight` is true and a game is named. */
export type GameNightInfo = v.InferOutput<typeof gameNightFields>;
const gameNightFields = v.object({
  tonight: optionalFlag,
  featured_game_name: optionalText,
  starts_at: optionalText,
  ends_at: optionalText,
  currency: optionalText,
  /** Above 0 when paid games of the featured game take a lower fee tonight. */
  fee_tiers_down: optionalNumber,
  table: orNull(rowsOf(gameNightTableRow)),
  mine: orNull(v.object({ rank: finiteNumber, points: numberOrZero })),
  /** Bonus amounts by place; a place with 0 wins nothing. */
  table_prizes: orNull(listOf(minorUnits)),
  night: orNull(gameNightEntry),
  warmup: orNull(gameNightWarmup),
});
export const gameNightInfo = v.pipe(
  gameNightFields,
  // Without a currency the entry and the prizes would be shown in dollars.
  v.transform(({ night, warmup, ...info }) => ({
    ...info,
    ...(night && info.currency && { night }),
    ...(warmup && { warmup: info.currency ? warmup : { ...warmup, prizes: null } }),
  })),
);

/** While an account is under review its deposits, withdrawals and games are paused. */
export type AccountRestriction = v.InferOutput<typeof accountRestriction>;
export const accountRestriction = v.object({ under_review: optionalFlag, message: optionalText });
