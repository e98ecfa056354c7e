/*
 * Loads the player's Elite state together with the win-sharing switch, and runs the two actions
 * that change them. Both actions write their answer into the loaded data, so the screen has one
 * source to read from. The errors of the load and of both actions are folded into one.
 */
import { useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import { messageOr } from '@/core/api/messageOf';
import { formatMoment } from '@/core/time/dateTexts';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';

import { fetchEliteState, fetchShareWins, goElite, leaveElite, setShareWins } from './eliteApi';
import type { EliteState } from './eliteTypes';

type Lane = 'elite' | 'regular';

/**
 * Pairs each direction with its request and its success text, so change needs no branches.
 */
const LANES = {
  elite: {
    send: goElite,
    notice: (state: EliteState) => `You're now an Elite player 🏆. ${returnDateSentence(state)}`,
  },
  regular: { send: leaveElite, notice: () => "You're back in regular games from your next join." },
} as const;

export function useElite() {
  const { token } = useUserRecord();
  const loaded = useLoad(loadElite, [], { onFocus: true, fallback: messageOr("Couldn't load your games. Try again.") });
  const [understood, setUnderstood] = useState(false);
  const [notice, setNotice] = useState('');

  function show(state: EliteState, to: Lane) {
    // Spreading the earlier data keeps the sharing switch, which a lane change does not return.
    loaded.setData((before) => ({ ...before, state }));
    setUnderstood(false);
    setNotice(LANES[to].notice(state));
  }

  // The fallback follows the current state: an Elite player can only have been switching back.
  const change = useAction(async (to: Lane) => show(await LANES[to].send(token), to), {
    fallback: loaded.data?.state.elite
      ? "Couldn't switch you back. Try again."
      : "Couldn't switch you to Elite. Try again.",
    async recheck(to) {
      const state = await fetchEliteState(token);
      // The fresh state is stored whether or not the switch went through. Only if it matches the
      // wanted lane is show handed back, which adds the notice and clears the tick. Boolean() lets
      // a missing flag count as not Elite.
      loaded.setData((before) => ({ ...before, state }));
      return Boolean(state.elite) === (to === 'elite') && (() => show(state, to));
    },
  });

  const sharing = useAction(
    async (on: boolean) => {
      const { share_wins } = await setShareWins(token, on);
      loaded.setData((before) => ({ ...before, sharesWins: share_wins }));
    },
    { fallback: "Couldn't save that. Try again.", recheck: loaded.reload },
  );

  // Both action errors must go as well, since they take precedence over the load's error and would
  // hide its outcome.
  function retry() {
    change.clearError();
    sharing.clearError();
    void loaded.retry();
  }

  // While a sharing change is pending, the toggle shows the requested value, and afterwards the
  // loaded one.
  return {
    ...loaded.data,
    sharesWins: sharing.pending ? sharing.pending[0] : loaded.data?.sharesWins,
    isLoading: loaded.status === 'loading',
    error: change.error ?? sharing.error ?? loaded.error,
    notice,
    understood,
    busy: change.busy,
    setUnderstood,
    change: change.run,
    share: sharing.run,
    retry,
  };
}

export function returnDateSentence({ switch_back_from }: EliteState): string {
  const day = formatMoment(switch_back_from, { day: 'numeric', month: 'short' }, 'en-GB');
  return `You can return to regular games from ${day}.`;
}

/** The screen is of use without the sharing switch, so that call may fail alone. */
async function loadElite(token: string) {
  const [state, sharing] = await Promise.all([fetchEliteState(token), fetchShareWins(token).catch(() => null)]);
  return { data: { state, sharesWins: sharing?.share_wins } };
}
