import { useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import { asFailure } from '@/core/api/failures';
import { messageOr } from '@/core/api/messageOf';
import { formatMoment } from '@/core/time/dateTexts';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';

import { fetchEliteState, fetchShareWins, goElite, leaveElite, setShareWins } from './eliteApi';
import type { EliteState } from './eliteTypes';

export function useElite() {
  const { token } = useUserRecord();
  const loaded = useLoad(loadElite, [], { onFocus: true, fallback: messageOr("Couldn't load your games. Try again.") });
  const [understood, setUnderstood] = useState(false);
  const [notice, setNotice] = useState('');
  const [error, setError] = useState<string | null>(null);
  const failWith = (fallback: string) => (failure: unknown) => setError(asFailure(failure).message ?? fallback);

  function show(state: EliteState, text: string) {
    loaded.setData((before) => ({ ...before, state }));
    setUnderstood(false);
    setNotice(text);
  }

  const change = useAction((to: 'elite' | 'regular') => {
    setError(null);
    return to === 'elite'
      ? goElite(token).then(
          (state) => show(state, `You're now an Elite player 🏆. ${returnDateSentence(state)}`),
          failWith("Couldn't switch you to Elite. Try again."),
        )
      : leaveElite(token).then(
          (state) => show(state, "You're back in regular games from your next join."),
          failWith("Couldn't switch you back. Try again."),
        );
  });

  function share(on: boolean) {
    const showSharing = (sharesWins: boolean) => loaded.setData((before) => ({ ...before, sharesWins }));
    showSharing(on);
    setShareWins(token, on).then(
      (answer) => showSharing(answer.share_wins),
      (failure: unknown) => {
        showSharing(!on);
        failWith("Couldn't save that. Try again.")(failure);
      },
    );
  }

  function retry() {
    setError(null);
    void loaded.retry();
  }

  return {
    ...loaded.data,
    isLoading: loaded.status === 'loading',
    error: error ?? loaded.error,
    notice,
    understood,
    busy: change.busy,
    setUnderstood,
    change: change.run,
    share,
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
