import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';

import { messageOf } from '@/core/api/messageOf';
import { setAuth } from '@/core/auth/authSlice';
import { verifyTwoFactorChallenge } from '@/security/securityApi';
import { useOneAtATime } from '@/session/forms/useOneAtATime';
import { tokensOf } from '@/session/sessionApi';
import { useAppDispatch } from '@/store/hooks';

const BACK_TO_SIGN_IN_MS = 1200;

/** Exchanges a sign-in's challenge and a code for the session. */
export function useTwoFactorCheck(challengeToken: string) {
  const dispatch = useAppDispatch();
  const router = useRouter();
  const [isChecking, setIsChecking] = useState(false);
  const [error, setError] = useState('');
  const wayBack = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasLeft = useRef(false);
  useEffect(() => {
    hasLeft.current = false;
    return () => {
      hasLeft.current = true;
      clearTimeout(wayBack.current);
    };
  }, []);

  const check = (code: string) =>
    verifyTwoFactorChallenge(challengeToken, code).then(
      (answer) => {
        // Given up: somebody else may have signed in since.
        if (hasLeft.current) return;
        const tokens = tokensOf(answer);
        if (tokens) dispatch(setAuth({ ...tokens, user: answer.data.auth?.user ?? null, isLoggedIn: true }));
        else setError('Sign-in completed but tokens were missing. Try again.');
      },
      (failure: unknown) => {
        const message = messageOf(failure) ?? '';
        setError(message || 'That code did not match. Try again.');
        if (/expired/i.test(message))
          wayBack.current = setTimeout(() => router.replace('/auth/login'), BACK_TO_SIGN_IN_MS);
      },
    );

  const submit = useOneAtATime(async (typed: string) => {
    const code = typed.trim();
    if (!challengeToken) setError('Your 2FA session expired. Sign in again.');
    else if (!code) setError('Enter a code to continue.');
    else {
      setError('');
      setIsChecking(true);
      await check(code);
      setIsChecking(false);
    }
  });

  return { isChecking, error, setError, submit };
}
