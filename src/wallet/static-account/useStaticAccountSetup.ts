/*
 * Drives the way to a personal account number, from the first load to the finished account. The
 * step is not stored but derived on each render from the load, the create action and the page, so
 * these cannot contradict each other. A found or created account is also remembered in the cache,
 * from where other screens pick it up.
 */
import { useState } from 'react';

import { type AuthUser, selectAuthToken } from '@/core/auth/authSlice';
import { trim } from '@/core/text/textUtils';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';
import type { StaticAccountCreateRequest } from '@/wallet/depositTypes';
import { hasUsableName, needsLegalNameConfirm } from '@/wallet/legalName';
import { createStaticAccount, getStaticAccount } from '@/wallet/paymentsApi';

import { rememberStaticAccount, useRememberedAnswer } from './useStaticAccount';

/** The pages that the player walks through; the other steps follow from the requests. */
type FormPage = 'WHY' | 'CONFIRM_NAME' | 'DETAILS';
type SetupStep = FormPage | 'LOADING' | 'FAILED' | 'UNAVAILABLE' | 'CREATING' | 'DONE';

export type StaticAccountSetup = ReturnType<typeof useStaticAccountSetup>;

const BVN_LENGTH = 11;

export function useStaticAccountSetup() {
  const token = useAppSelector(selectAuthToken) ?? '';
  const user = useAppSelector(({ auth }) => auth.user);
  const remembered = useRememberedAnswer();
  const load = useLoad(loadAndRemember, [], { fallback: "Couldn't load your account number." });
  const [page, setPage] = useState<FormPage>('WHY');
  // The BVN lives only here, and only until it has been sent.
  const [bvn, setBvn] = useState('');
  const [consent, setConsent] = useState(false);

  const canCreate = bvn.length === BVN_LENGTH && consent && hasUsableName(user);
  const create = useAction(
    async () => {
      if (!canCreate) return;
      // Cleared before the request goes out. The call below still sends the typed digits, since
      // bvn is this render's constant, but after a failure the player has to type them again.
      setBvn('');
      const { account } = (await createStaticAccount(createRequest(bvn, user), token)).data;
      void rememberStaticAccount(account);
      // Puts the new account into the load's data, which makes the step DONE without another
      // request.
      load.setData(() => ({ account, available: false }));
    },
    {
      fallback: "We couldn't create your account number. Please try again later.",
      recheck: load.reload,
    },
  );

  // The load's own answer comes first; the remembered one only fills in until there is one, so a
  // known account shows during a slow or failed load.
  const account = (load.data ?? remembered)?.account ?? null;

  // The order matters: an account beats a failed load, and the player's page counts only once the
  // service has said that a number is available.
  function currentStep(): SetupStep {
    if (account) return 'DONE';
    if (!load.data) return load.status === 'failed' ? 'FAILED' : 'LOADING';
    if (!load.data.available) return 'UNAVAILABLE';
    return create.busy ? 'CREATING' : page;
  }

  return {
    step: currentStep(),
    account,
    load,
    user,
    begin: () => setPage(needsLegalNameConfirm(user) ? 'CONFIRM_NAME' : 'DETAILS'),
    nameConfirmed: () => setPage('DETAILS'),
    bvn,
    // "123-456-789-01" becomes "12345678901": the dashes go first, then the cut to 11.
    typeBvn: (typed: string) => setBvn(typed.replace(/\D/g, '').slice(0, BVN_LENGTH)),
    consent,
    setConsent,
    canCreate,
    create,
  };
}

async function loadAndRemember(token: string) {
  const answer = await getStaticAccount(token);
  // Only an answer with an account is stored. The write is not awaited, so it does not delay the
  // answer.
  if (answer.data.account) void rememberStaticAccount(answer.data.account);
  return answer;
}

/**
 * Consent can be a fixed true because the create action returns early without it. Missing name
 * parts go out as empty text.
 */
function createRequest(bvn: string, user: AuthUser | null | undefined): StaticAccountCreateRequest {
  return {
    identity_type: 'bvn',
    identity_value: bvn,
    consent: true,
    first_name: trim(user?.first_name ?? ''),
    middle_name: trim(user?.middle_name ?? ''),
    last_name: trim(user?.last_name ?? ''),
  };
}
