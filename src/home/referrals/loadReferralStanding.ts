/*
 * Joins two independent service calls into one result where either half may be null and at most
 * one message is reported.
 */
import { getReferralLeaderboard, touchStreak } from '@/account/accountExtras';
import { asFailure } from '@/core/api/failures';
import { now } from '@/core/device/clock';
import { REFERRAL_OFF } from '@/home/referralApi';

/** The top referrers and the player's streak, which this load also extends. Either shows without the other. */
export async function loadReferralStanding(token: string) {
  // getTimezoneOffset counts minutes behind UTC, so a device at UTC+1 reports -60 and sends 60.
  const minutesEast = 0 - new Date(now()).getTimezoneOffset();
  const [board, streak] = await Promise.allSettled([getReferralLeaderboard(token), touchStreak(token, minutesEast)]);
  const boardFailure = board.status === 'rejected' ? asFailure(board.reason) : null;
  const streakFailure = streak.status === 'rejected' ? asFailure(streak.reason) : null;
  const isOff = boardFailure?.code === REFERRAL_OFF;
  // A closed programme is not an error, so only the streak's failure counts then; otherwise the
  // board's failure comes first.
  const failure = (isOff ? null : boardFailure) ?? streakFailure;
  return {
    data: {
      isOff,
      board: board.status === 'fulfilled' ? board.value.data : null,
      streak: streak.status === 'fulfilled' ? streak.value.data : null,
      error: failure && (failure.message || "Couldn't load the leaderboard."),
    },
  };
}
