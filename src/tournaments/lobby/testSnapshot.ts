import * as v from 'valibot';

import { type GroupSnapshot, groupSnapshot } from '@/tournaments/groupTypes';

type Changes = {
  readonly [Part in Exclude<keyof GroupSnapshot, 'members' | 'winners' | 'share_text'>]?: Partial<GroupSnapshot[Part]>;
} & { readonly members?: readonly object[] };

/** For tests: a started ₦500 group of Ada, who is signed in, and Tunde. A part that is changed to null is absent. */
export function snapshotWith(changes: Changes = {}): GroupSnapshot {
  const merged = (base: object, change: object | null | undefined) => (change === null ? null : { ...base, ...change });
  const tournament = { _id: 't', name: 'Quick', entry_price: 50_000, currency: 'NGN', attempts_per_user: 2 };
  return v.parse(groupSnapshot, {
    group: merged({ _id: 'g', status: 'STARTED', member_count: 2, invite_code: 'CODE' }, changes.group),
    tournament: merged(tournament, changes.tournament),
    game: merged({ name: 'Sudoku', slug: 'sudoku' }, changes.game),
    members: changes.members ?? [member('ada', 300), member('tunde', 200)],
    your_membership: merged({ user_id: 'ada' }, changes.your_membership),
    your_attempt: changes.your_attempt,
    prize: merged({ net_pool: 88_000, breakdown: [{ rank: 1, percent: 90, amount: 79_200 }] }, changes.prize),
  });
}

export function member(name: string, best_score: number) {
  return { _id: name, user_id: name, username: name, best_score };
}
