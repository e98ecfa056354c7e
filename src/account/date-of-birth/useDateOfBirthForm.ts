import { router } from 'expo-router';
import { useState } from 'react';

import { leaveToAccount } from '@/account/accountRoutes';
import { dateOfBirthError } from '@/account/ageRules';
import { submitDateOfBirth } from '@/account/profileApi';
import { useUserRecord } from '@/account/useUserRecord';
import { insteadOfGameRoom } from '@/core/links/insteadOfGameRoom';
import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';

/** One slash, and nothing after it that a URL parser would read as the start of another host. */
const IN_APP_PATH = /^\/(?![/\\\s])/;

/** Takes the date of birth once, or its one correction, and then goes on to `next` when that is a path of the app. */
export function useDateOfBirthForm(next: string) {
  const { user, token, merge, refresh } = useUserRecord();
  const whenInFront = useWhenInFront();
  const stored = user?.date_of_birth ?? '';
  const [isCorrecting, setCorrecting] = useState(false);
  const [value, setValue] = useState(stored);
  const [invalid, setInvalid] = useState<string | null>(null);

  function finish() {
    setCorrecting(false);
    whenInFront(() => leave(next));
  }

  const submit = useAction(
    async () => {
      const error = dateOfBirthError(value);
      setInvalid(error);
      if (error || !token) return;
      merge((await submitDateOfBirth(token, value)).data);
      finish();
    },
    {
      fallback: 'Could not save your date of birth',
      // It can be corrected only once: a second try for the same date would use that up.
      recheck: async () => (await refresh()).date_of_birth === value && finish,
    },
  );

  function change(date: string) {
    setValue(date);
    setInvalid(null);
    submit.clearError();
  }

  function correct() {
    // The record may have arrived after the first render.
    setValue(stored);
    setCorrecting(true);
  }

  const isAboutField = submit.failure?.field === 'date_of_birth';
  return {
    showsForm: stored === '' || isCorrecting,
    canCorrect: Boolean(user?.date_of_birth_can_correct),
    isCorrecting,
    value,
    fieldError: invalid ?? (isAboutField ? submit.error : null),
    bannerError: isAboutField ? null : submit.error,
    saving: submit.busy,
    change,
    correct,
    save: submit.run,
  };
}

function leave(next: string): void {
  // `next` may come from an outside link.
  if (IN_APP_PATH.test(next)) router.replace(insteadOfGameRoom(next) ?? next);
  else leaveToAccount();
}
