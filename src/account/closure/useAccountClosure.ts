/*
 * Holds what the account-closing screen needs: the loaded state, the typed fields, the latest
 * problem and the two actions. A request is checked here first, then sent, and signs the user out
 * once accepted; a cancel merges its reply into the state. When an action fails, its problem is
 * kept along with a test of the state, so a later load can show that the failure no longer
 * matters.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import { messageOr } from '@/core/api/messageOf';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { useSignOut } from '@/session/useSignOut';

import { blockersOf, cancelAccountDeletion, getAccountDeletionStatus, requestAccountDeletion } from './deletionApi';
import type { AccountDeletionState } from './deletionTypes';

export type AccountClosure = ReturnType<typeof useAccountClosure>;

type Fields = Readonly<Record<'reason' | 'password' | 'pin' | 'confirm', string>>;
type Problem = {
  readonly field?: string;
  readonly message: string;
  /** True for a state that shows the problem is over, as when a call went through and only its answer was lost. */
  readonly isOver?: (state: AccountDeletionState) => boolean;
};

export const CONFIRM_WORD = 'DELETE';

export function useAccountClosure() {
  const { token, merge } = useUserRecord();
  const signOut = useSignOut();
  // On focus too: a blocker leads to the screen where it is settled.
  const status = useLoad(getAccountDeletionStatus, [], {
    fallback: messageOr("Couldn't check your account status."),
    onFocus: true,
  });
  const [fields, setFields] = useState<Fields>({ reason: '', password: '', pin: '', confirm: '' });
  const [problem, setProblem] = useState<Problem | null>(null);
  const { requires_password, requires_pin, status: closureStatus } = status.data ?? {};

  // The hub's banner reads the user record, so it follows whatever the service last said here.
  const remember = useEffectEvent((deletion_status: string) => merge({ deletion_status }));
  useEffect(() => {
    // Nothing is written before a status has loaded; after that, any text replaces the stored one.
    if (typeof closureStatus === 'string') remember(closureStatus);
  }, [closureStatus]);

  function firstMissing(): Problem | null {
    // The confirm word is checked first and its problem names no field, so that message goes to
    // the banner; the password and PIN messages go under their inputs.
    if (fields.confirm.trim().toUpperCase() !== CONFIRM_WORD) return { message: `Type ${CONFIRM_WORD} to confirm.` };
    if (requires_password && !fields.password.trim()) return { field: 'password', message: 'Enter your password.' };
    if (requires_pin && !fields.pin.trim()) return { field: 'pin', message: 'Enter your PIN.' };
    return null;
  }

  const request = useAction(
    async () => {
      const missing = firstMissing();
      setProblem(missing);
      if (missing) return;
      // The password is sent as typed, since spaces can be part of it, while the PIN is trimmed.
      // Neither is sent unless the state asks for it.
      await requestAccountDeletion(token, {
        ...(requires_password && { password: fields.password }),
        ...(requires_pin && { pin: fields.pin.trim() }),
        reason: fields.reason.trim(),
      });
      // A refused request throws before this, so the user stays signed in to read why.
      await signOut();
    },
    {
      recheck: status.reload,
      onFailure(failure, message) {
        const blockers = blockersOf(failure);
        const isBlocked = blockers.length > 0;
        if (isBlocked) status.setData((state) => ({ ...state, eligible: false, blockers }));
        // A blocked request is over once a later load says eligible. Another failure, such as a
        // wrong PIN, is over only when the closure turns out to be scheduled.
        const isOver = (state: AccountDeletionState) => isScheduled(state) || (isBlocked && state.eligible === true);
        setProblem({ field: failure.field, message, isOver });
      },
    },
  );

  const cancel = useAction(
    async () => {
      setProblem(null);
      const { data } = await cancelAccountDeletion(token);
      // The last two keys are written after the reply so that they win over it and no old blockers
      // return.
      status.setData((state) => ({ ...state, ...data, eligible: true, blockers: [] }));
    },
    {
      recheck: status.reload,
      onFailure: (_failure, message) => setProblem({ message, isOver: (state) => !isScheduled(state) }),
    },
  );

  function type(field: keyof Fields, text: string) {
    setFields((before) => ({ ...before, [field]: text }));
    if (problem?.field === field) setProblem(null);
  }

  function checkAgain() {
    setProblem(null);
    void status.retry();
  }

  // A problem with some other field name has no input to sit under, so the banner shows it.
  const isAboutField = problem?.field === 'password' || problem?.field === 'pin';
  const isOver = status.data && problem?.isOver?.(status.data);
  return {
    status,
    fields,
    bannerError: isAboutField || isOver ? null : problem?.message,
    errorOf: (field: 'password' | 'pin') => (problem?.field === field ? problem.message : null),
    isComplete: firstMissing() === null,
    busy: request.busy || cancel.busy,
    type,
    close: request.run,
    keep: cancel.run,
    checkAgain,
  };
}

function isScheduled({ status }: AccountDeletionState): boolean {
  return status === 'PENDING';
}
