import { readTextFile, writeTextFile } from './textFile';

export type Report = Readonly<Record<string, unknown>>;

type Destination = {
  /** Where reports are sent; empty: nowhere, and none are kept. */
  readonly address: string;
  readonly token: string;
};

const MAX_KEPT = 100;

/** Keeps reports, also over restarts, until the address given by `open` has taken them. */
export function createReportBox(fileName: string) {
  let kept: readonly Report[] = [];
  let destination: Destination | null = null;
  let isSending = false;

  async function open(to: Destination): Promise<void> {
    const stored = to.address ? await readKept(fileName) : [];
    // Only now: a report made while the file was being read must not take its place.
    destination = to;
    kept = to.address ? [...stored, ...kept].slice(-MAX_KEPT) : [];
    if (kept.length > 0) await storeAndSend();
  }

  async function add(report: Report): Promise<void> {
    if (destination?.address === '') {
      if (process.env.NODE_ENV === 'development') console.info(fileName, report);
      return;
    }
    kept = [...kept, report].slice(-MAX_KEPT);
    if (destination) await storeAndSend();
  }

  async function storeAndSend(): Promise<void> {
    await writeTextFile(fileName, JSON.stringify(kept)).catch(() => {
      // Without storage the reports still go out while the app runs.
    });
    await send();
  }

  async function send(): Promise<void> {
    if (isSending || !destination || kept.length === 0) return;
    isSending = true;
    try {
      const reports = kept;
      const answer = await fetch(destination.address, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${destination.token}` },
        body: JSON.stringify({ reports }),
      });
      if (answer.ok) {
        kept = kept.filter((report) => !reports.includes(report));
        await writeTextFile(fileName, JSON.stringify(kept));
      }
    } catch {
      // They stay, and go out with the next one or at the next start.
    } finally {
      isSending = false;
    }
  }

  return { open, add };
}

async function readKept(fileName: string): Promise<Report[]> {
  try {
    const list: unknown = JSON.parse((await readTextFile(fileName)) ?? '[]');
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}
