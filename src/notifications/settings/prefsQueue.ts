import type { Dispatch } from '@reduxjs/toolkit';

import { isFinalRefusal } from '@/core/api/failures';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { fetchNotificationPrefs } from '@/notifications/notificationsApi';
import { setPrefs, type NotificationsState } from '@/notifications/notificationsSlice';
import type { NotificationPrefs } from '@/notifications/notificationTypes';

type Answer = { readonly data: { readonly prefs: NotificationPrefs | null } };

export type PrefsChange = {
  /** The fields that this one change sets in a record. */
  readonly fieldsIn: (prefs: NotificationPrefs) => Partial<NotificationPrefs>;
  readonly send: (fields: Partial<NotificationPrefs>) => Promise<Answer>;
};

type Queue = {
  readonly epoch: number;
  /** The service's last record. The store holds this with the waiting changes laid over it. */
  confirmed: NotificationPrefs | null;
  readonly waiting: PrefsChange[];
  calls: Promise<void>;
};

type GetState = () => { readonly notifications: NotificationsState };

let current: Queue | null = null;

/**
 * A thunk that shows a change at once and sends it in its turn. The service replaces a map whole, so overlapping calls
 * would erase each other: one is on its way at a time, built from the service's last record and that one change.
 */
export const changePrefs = (change: PrefsChange, token: string) => async (dispatch: Dispatch, getState: GetState) => {
  const { prefs } = getState().notifications;
  if (!token || !prefs) return;
  const queue = sessionQueue();
  if (queue.waiting.length === 0) queue.confirmed = prefs;
  queue.waiting.push(change);
  dispatch(setPrefs(shown(queue)));

  await inTurn(queue, async () => {
    const isInDoubt = await send(queue, change);
    queue.waiting.shift();
    dispatch(setPrefs(shown(queue)));
    // The change may have gone through, and the next map must not be built without it.
    if (isInDoubt) await reload(queue, token, dispatch);
  });
};

/** A thunk that loads the record. After a failure the store stays as it was. */
export const loadPrefs = (token: string) => async (dispatch: Dispatch) => {
  const queue = sessionQueue();
  if (token) await inTurn(queue, () => reload(queue, token, dispatch));
};

function sessionQueue(): Queue {
  const epoch = sessionEpoch();
  if (current?.epoch !== epoch) current = { epoch, confirmed: null, waiting: [], calls: Promise.resolve() };
  return current;
}

/** What still waits when its player leaves is never sent: it would change the next player's preferences. */
function inTurn(queue: Queue, call: () => Promise<void>): Promise<void> {
  queue.calls = queue.calls.then(() => (queue.epoch === sessionEpoch() ? call() : undefined));
  return queue.calls;
}

/** True when the call failed without a clear refusal. */
async function send(queue: Queue, change: PrefsChange): Promise<boolean> {
  const { confirmed } = queue;
  if (!confirmed) return false;
  const fields = change.fieldsIn(confirmed);
  try {
    queue.confirmed = (await change.send(fields)).data.prefs ?? { ...confirmed, ...fields };
    return false;
  } catch (failure) {
    return !isFinalRefusal(failure);
  }
}

async function reload(queue: Queue, token: string, dispatch: Dispatch): Promise<void> {
  if (queue.epoch !== sessionEpoch()) return;
  const answer = await fetchNotificationPrefs(token).catch(() => null);
  if (!answer) return;
  queue.confirmed = answer.data.prefs;
  dispatch(setPrefs(shown(queue)));
}

function shown({ confirmed, waiting }: Queue): NotificationPrefs | null {
  return confirmed && waiting.reduce((prefs, { fieldsIn }) => ({ ...prefs, ...fieldsIn(prefs) }), confirmed);
}
