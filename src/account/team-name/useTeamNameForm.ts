/*
 * Holds what the player types, derives the full team name from it, and saves it to the service. A
 * successful save is merged into the user record, marked as saved and followed by leaving for the
 * account screen.
 */
import { useState } from 'react';

import { leaveToAccount } from '@/account/accountRoutes';
import { setTeamHandle } from '@/account/profileApi';
import { useUserRecord } from '@/account/useUserRecord';
import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';

export const TEAM_NAME_PREFIX = 'Brevanto_';

const PREFIX = new RegExp(`^${TEAM_NAME_PREFIX}`, 'i');
const MAX_LENGTH = 16;

/** Chooses or changes the name after the prefix. The service checks it; the screen only previews it. */
export function useTeamNameForm() {
  const { user, token, merge, refresh } = useUserRecord();
  const whenInFront = useWhenInFront();
  const username = user?.username ?? '';
  // A record that still requires a team name counts as having none, even if its username begins
  // with the prefix.
  const hasName = !user?.team_handle_required && PREFIX.test(username);
  // Null means untouched, so the field follows the record even if that arrives late. An empty
  // string means the player cleared it, and it stays empty.
  const [typed, setTyped] = useState<string | null>(null);
  const [status, setStatus] = useState<'editing' | 'empty' | 'saved'>('editing');
  const value = typed ?? (hasName ? username.replace(PREFIX, '') : '');

  // The prefix is cut again because a leading space hides it from `change`: " Brevanto_ada"
  // becomes "ada" here, and the preview "Brevanto_Ada".
  const name = value.replace(/\s/g, '').replace(PREFIX, '');
  const preview = name && TEAM_NAME_PREFIX + name.charAt(0).toUpperCase() + name.slice(1);

  function finish() {
    setStatus('saved');
    whenInFront(leaveToAccount);
  }

  // The recheck compares the reloaded username with the preview, ignoring case, and hands back
  // `finish` if the name was saved after all.
  const submit = useAction(
    async () => {
      if (value.trim() === '') return setStatus('empty');
      merge({ ...(await setTeamHandle(token, value)).data, team_handle_required: false });
      return finish();
    },
    { recheck: async () => (await refresh()).username?.toLowerCase() === preview.toLowerCase() && finish },
  );

  function change(text: string) {
    // Cut here and not by the input, which would count a pasted prefix.
    setTyped(text.replace(PREFIX, '').slice(0, MAX_LENGTH));
    setStatus('editing');
    submit.clearError();
  }

  const isAboutField = ['staff_handle', 'username'].includes(submit.failure?.field ?? '');
  return {
    hasName,
    value,
    preview,
    fieldError: status === 'empty' ? 'Enter a team name.' : isAboutField ? submit.error : null,
    bannerError: isAboutField ? null : submit.error,
    isSaved: status === 'saved',
    busy: submit.busy,
    change,
    save: submit.run,
  };
}
