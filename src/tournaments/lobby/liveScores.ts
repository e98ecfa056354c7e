import type { GroupSnapshot } from '@/tournaments/groupTypes';

/** A best score that the group's room has told of. `turn` counts these in the order of their arrival. */
export type LiveScore = { readonly turn: number; readonly userId: string; readonly score: number };

export function raisesScore({ group, members }: GroupSnapshot, userId: string, score: number): boolean {
  return group.status === 'STARTED' && members.some((one) => one.user_id === userId && score > (one.best_score ?? 0));
}

/** The snapshot with its members' best scores raised, never lowered. Members who don't change keep their record. */
export function withLiveScores(snapshot: GroupSnapshot, scores: readonly LiveScore[]): GroupSnapshot {
  if (snapshot.group.status !== 'STARTED' || scores.length === 0) return snapshot;
  const members = snapshot.members.map((member) => {
    const best = Math.max(...scores.filter(({ userId }) => userId === member.user_id).map(({ score }) => score));
    return best > (member.best_score ?? 0) ? { ...member, best_score: best } : member;
  });
  return { ...snapshot, members };
}
