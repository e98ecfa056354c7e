import type { AppNotification } from './notificationTypes';

type Mark = {
  readonly covers: (notification: AppNotification) => boolean;
  readonly isSaved: Promise<boolean>;
};

/** The read marks that show already and that the service may not have yet. */
const marks = new Set<Mark>();

/** Resolves with whether the service accepted the mark. */
export async function sendMark(covers: Mark['covers'], sending: Promise<unknown>): Promise<boolean> {
  const isSaved = sending.then(
    () => true,
    () => false,
  );
  const mark = { covers, isSaved };
  marks.add(mark);
  await isSaved;
  marks.delete(mark);
  return isSaved;
}

/** An answer of the service, with the marks that it may lack. */
export function withMarks(page: readonly AppNotification[]): readonly AppNotification[] {
  const isMarked = (row: AppNotification) => [...marks].some(({ covers }) => covers(row));
  return marks.size === 0 ? page : page.map((row) => (isMarked(row) ? { ...row, is_read: true } : row));
}

export const allMarksSent = () => Promise.all([...marks].map(({ isSaved }) => isSaved));
