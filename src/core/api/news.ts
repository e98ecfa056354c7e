import { elapsedSince, now } from '@/core/device/now';

/** When a request left, and what the app knew by then. */
export type Asked = { readonly at: number; readonly news: number };

/** How long an answer stands for a player who comes back to it, while nothing tells of a change. */
const RECENT_MS = 10_000;

let news = 0;
let sending = 0;
let isChannelOpen = false;

/** Grows whenever the service's records may have changed. An older answer may lack that. */
export const newestNews = () => news;

export function noteNews(): void {
  news += 1;
}

/** Follows a request that may change something, from when it leaves. */
export async function followChange<T>(answer: Promise<T>): Promise<T> {
  sending += 1;
  try {
    return await answer;
  } finally {
    sending -= 1;
    noteNews();
  }
}

/** Changes are told only while the real-time channel is open; what was told before it opened is lost. */
export function followChannel(isOpen: boolean): void {
  isChannelOpen = isOpen;
  noteNews();
}

export const askNow = (): Asked => ({ at: now(), news });

/** Whether the answer to a request holds for a player who comes back, without asking again. */
export function isRecent(asked: Asked): boolean {
  return isChannelOpen && sending === 0 && asked.news === news && elapsedSince(asked.at) < RECENT_MS;
}
