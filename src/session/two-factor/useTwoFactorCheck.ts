import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';

import { isRefusal } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { endStoredSession, setAuth } from '@/core/auth/authSlice';
import { endAbandonedSession } from '@/core/auth/endAbandonedSession';
import { tokensOf } from '@/core/auth/tokensOf';
import { useAction } from '@/kit/data/useAction';
import { verifyTwoFactorChallenge } from '@/security/securityApi';
import { useAppStore } from '@/store/hooks';

const BACK_TO_SIGN_IN_MS = 1200;

/** Exchanges a sign-in's challenge token and a code for a session. Leaving the screen cancels the sign-in. */
export function useTwoFactorCheck(challengeToken: string) {
  const { dispatch, getState } = useAppStore();
  const router = useRouter();
  const [error, setError] = useState('');
  const wayBack = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasLeft = useRef(false);
  /** Codes that were sent and not refused: the service may have opened a session for each. */
  const unrefused = useRef(0);

  useEffect(() => {
    function leave() {
      hasLeft.current = true;
      clearTimeout(wayBack.current);
      if (unrefused.current > 0 && !getState().auth.isLoggedIn) dispatch(endStoredSession());
    }
    hasLeft.current = false;
    return leave;
  }, [dispatch, getState]);

  /** Opens a fresh sign-in form. The old one still holds the password, so it is removed from the history. */
  function signInAgain() {
    if (router.canDismiss()) router.dismissAll();
    router.replace('/auth/login');
  }

  function check(code: string) {
    unrefused.current += 1;
    return verifyTwoFactorChallenge(challengeToken, code).then(
      (answer) => {
        const tokens = tokensOf(answer);
        if (hasLeft.current) return tokens && endAbandonedSession(tokens.token);
        if (!tokens) return setError('Sign-in completed but tokens were missing. Try again.');
        return dispatch(setAuth({ ...tokens, user: answer.data.auth?.user ?? null, isLoggedIn: true }));
      },
      (failure: unknown) => {
        if (hasLeft.current) return;
        if (isRefusal(failure)) unrefused.current -= 1;
        const message = messageOf(failure) ?? '';
        setError(message || 'That code did not match. Try again.');
        clearTimeout(wayBack.current);
        if (/expired/i.test(message)) wayBack.current = setTimeout(signInAgain, BACK_TO_SIGN_IN_MS);
      },
    );
  }

  const { run: submit, busy: isChecking } = useAction(async (typed: string) => {
    const code = typed.trim();
    if (!challengeToken) setError('Your 2FA session expired. Sign in again.');
    else if (!code) setError('Enter a code to continue.');
    else {
      setError('');
      await check(code);
    }
  });

  return { isChecking, error, setError, submit, signInAgain };
}
