import { Directory, DownloadTask, File, Paths } from 'expo-file-system';

export type FileFacts = { readonly exists: boolean; readonly size?: number; readonly md5?: string | null };

export type TransferRequest = {
  readonly url: string;
  readonly file: string;
  /** From an earlier transfer of the same file, to carry on where that stopped. */
  readonly resumeData?: string;
  /** `total` is 0 or less when the server does not tell it. */
  readonly onProgress: (written: number, total: number) => void;
};

export type Transfer = {
  /** True once the whole file is written, false after a pause. Rejects on a lost connection or an HTTP error. */
  readonly finished: Promise<boolean>;
  readonly pause: () => void;
  /** What a later transfer needs to carry on; ask once this one has ended. */
  readonly resumeData: () => string | undefined;
};

/** With a trailing slash; null where there is none. */
export function cacheFolder(): string | null {
  return Paths.cache.uri.replace(/\/?$/, '/');
}

export const freeDiskSpace = async () => Paths.availableDiskSpace;

export async function makeFolder(folder: string): Promise<void> {
  new Directory(folder).create({ intermediates: true, idempotent: true });
}

export async function listFolder(folder: string): Promise<string[]> {
  return new Directory(folder).list().map(({ name }) => name);
}

/** The digest reads the whole file, so it is made only when asked for. */
export async function fileFacts(uri: string, { md5 = false } = {}): Promise<FileFacts> {
  const file = new File(uri);
  return file.exists ? { exists: true, size: file.size, md5: md5 ? file.md5 : null } : { exists: false };
}

export async function deleteFile(uri: string): Promise<void> {
  const file = new File(uri);
  if (file.exists) file.delete();
}

/** The address under which another app may read the file. */
export const contentUriOf = async (uri: string) => new File(uri).contentUri;

export function startTransfer({ url, file: fileUri, resumeData, onProgress }: TransferRequest): Transfer {
  const file = new File(fileUri);
  const options: Parameters<typeof File.createDownloadTask>[2] = {
    onProgress: ({ bytesWritten, totalBytes }) => onProgress(bytesWritten, totalBytes),
  };
  const task = resumeData
    ? DownloadTask.fromSavable({ url, fileUri, isDirectory: false, resumeData }, options)
    : File.createDownloadTask(url, file, options);
  return {
    finished: (resumeData ? task.resumeAsync() : task.downloadAsync()).then((written) => written !== null),
    pause() {
      if (task.state === 'active') task.pause();
    },
    // The task hands out its resume data only after a pause, not after a lost connection. On Android that data is the
    // length of the file.
    resumeData: () => (file.exists && file.size > 0 ? String(file.size) : undefined),
  };
}
