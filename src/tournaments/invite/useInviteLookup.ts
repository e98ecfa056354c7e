import { router } from 'expo-router';
import { useEffect, useState } from 'react';

import { isFinalRefusal } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { selectAuthToken } from '@/core/auth/authSlice';
import { useLoad } from '@/kit/data/useLoad';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { useAppSelector } from '@/store/hooks';
import type { InviteLinkSummary } from '@/tournaments/groupTypes';
import { openLobby } from '@/tournaments/tournamentRoutes';
import { fetchInviteLinkSummary } from '@/tournaments/tournamentsApi';

export type InviteLookup =
  | { readonly phase: 'loading' | 'slow' }
  | { readonly phase: 'error' | 'unanswered'; readonly error: string }
  | { readonly phase: 'ready'; readonly invite: InviteLinkSummary };

const SLOW_AFTER_MS = 10_000;

/** Looks an invite code up, afresh on each return to the screen, and forwards whoever is in the group or may join. */
export function useInviteLookup(code: string): { readonly lookup: InviteLookup; readonly tryAgain: () => void } {
  const token = useAppSelector(selectAuthToken);
  const [count, setCount] = useState(1);
  const [slowKey, setSlowKey] = useState('');
  const key = `${count}:${code}`;
  const tryAgain = () => setCount((before) => before + 1);

  const {
    data: invite,
    error,
    failure,
  } = useLoad((current) => fetchInviteLinkSummary(code, current), [key], {
    enabled: code !== '',
    fallback: (cause) =>
      messageOf(cause) ??
      (isFinalRefusal(cause) ? "We couldn't find that invite." : 'Check your connection, then try again.'),
  });

  useEffect(() => {
    const timer = setTimeout(() => setSlowKey(key), SLOW_AFTER_MS);
    return () => clearTimeout(timer);
  }, [key]);

  // This screen stays mounted behind others, and must neither move the player from there nor reuse an old answer.
  useWhileFocused(
    (isReturn) => {
      if (isReturn) tryAgain();
      else if (invite && (invite.is_member || invite.can_join)) openInvite(code, invite);
    },
    [invite],
  );

  function lookup(): InviteLookup {
    if (!code)
      return { phase: 'error', error: 'That invite link has no code in it. Ask your friend to share it again.' };
    if (!token) return { phase: 'error', error: 'Sign in to open this invite.' };
    if (invite) return { phase: 'ready', invite };
    if (error) return { phase: isFinalRefusal(failure) ? 'error' : 'unanswered', error };
    return { phase: slowKey === key ? 'slow' : 'loading' };
  }

  return { lookup: lookup(), tryAgain };
}

/** A member goes to the lobby, anybody else to the join sheet of that very group. */
export function openInvite(code: string, { is_member, group_id, tournament_id, game_id }: InviteLinkSummary): void {
  if (is_member) return openLobby(group_id, 'replace');
  const params = { id: tournament_id, invite_code: code, autojoin: '1', ...(game_id && { game_id }) };
  router.replace({ pathname: '/user/tournaments/detail', params });
}
