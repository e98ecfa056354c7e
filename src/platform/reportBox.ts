import { readTextFile, writeTextFile } from './textFile';

export type Report = Readonly<Record<string, unknown>>;

type Destination = {
  /** The URL that reports are sent to. When it is empty, reports are discarded. */
  readonly address: string;
  readonly token: string;
};

const MAX_KEPT = 100;

/** A queue of reports that is stored in a file until the URL given to `open` has accepted them. */
export function createReportBox(fileName: string) {
  let kept: readonly Report[] = [];
  let destination: Destination | null = null;
  let isSending = false;

  async function open(to: Destination): Promise<void> {
    const stored = to.address ? await readKept(fileName) : [];
    // Set the destination after the read, or a report added meanwhile would overwrite the file.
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
      // The reports stay queued and are sent with the next report or at the next launch.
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
