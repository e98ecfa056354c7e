import * as v from 'valibot';

import { callApi } from '@/core/api/callApi';
import { optionalText, orNull, rowsOrEmpty } from '@/core/api/schemas';

import {
  accountRestriction,
  dailyStreak,
  dataExportStatus,
  gameNightInfo,
  mySessions,
  playerLevel,
  practiceNudgeInfo,
  referralLeaderboard,
} from './accountExtrasTypes';

const EXPORT_PATH = '/v1/me/data-export';

export const getMySessions = (token: string) =>
  callApi('GET', '/v1/me/sessions', options(token, mySessions, "Couldn't load your devices."));

/** The device id "all" signs out every session, this one included. */
export const revokeMySession = (token: string, deviceId: string) =>
  callApi(
    'POST',
    ['/v1/me/sessions', deviceId, 'revoke'],
    options(token, v.object({ note: optionalText }), "Couldn't sign that device out."),
  );

export const getDataExportStatus = (token: string) =>
  callApi('GET', EXPORT_PATH, options(token, dataExportStatus, "Couldn't check your export."));

export const runDataExport = (token: string) =>
  callApi('POST', EXPORT_PATH, options(token, v.object({ url: optionalText }), "Couldn't build your export."));

/** Rejects with the `code` "REFERRAL_OFF" while the referral programme is off. */
export const getReferralLeaderboard = (token: string) =>
  callApi('GET', '/v1/me/referrals/leaderboard', options(token, referralLeaderboard, "Couldn't load the leaderboard."));

/** `offsetMinutes` is the phone's offset from UTC, east positive: 60 in Lagos. */
export const touchStreak = (token: string, offsetMinutes: number) =>
  callApi('POST', '/v1/me/streak', {
    ...options(token, dailyStreak, "Couldn't update your streak."),
    query: { offset_minutes: offsetMinutes },
  });

export const getPracticeNudge = (token: string, gameSlug: string, score: number) =>
  callApi('GET', '/v1/me/practice-nudge', {
    ...options(token, v.object({ nudge: orNull(practiceNudgeInfo) }), 'No comparison available.'),
    query: { game_slug: gameSlug, score },
  });

export const getMyLevels = (token: string) =>
  callApi(
    'GET',
    '/v1/me/levels',
    options(token, v.object({ levels: rowsOrEmpty(playerLevel) }), "Couldn't load your levels."),
  );

export const getGameNight = (token: string, currency?: string | null) =>
  callApi('GET', '/v1/game-night', {
    ...options(token, gameNightInfo, 'Game Night is not available.'),
    query: { currency },
  });

export const getRestriction = (token: string) =>
  callApi('GET', '/v1/me/restriction', options(token, accountRestriction, 'Could not check your account.'));

/** All of these calls read a success without data as an empty record, and every failure has a message. */
function options<T>(token: string, schema: v.GenericSchema<unknown, T>, fallback: string) {
  return { token, schema, fallback, optionalData: true, wording: 'always' } as const;
}
