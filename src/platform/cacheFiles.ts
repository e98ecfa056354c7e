import { Directory, DownloadTask, File, Paths } from 'expo-file-system';

export type FileFacts = { readonly exists: boolean; readonly size?: number; readonly md5?: string | null };

export type TransferRequest = {
  readonly url: string;
  readonly file: string;
  /** How many bytes of the file an earlier transfer has written; 0 starts over. */
  readonly from: number;
  /** `total` is 0 or less when the server does not tell it. */
  readonly onProgress: (written: number, total: number) => void;
};

export type Transfer = {
  /** True once the whole file is written, false after a pause. Rejects on a lost connection or an HTTP error. */
  readonly finished: Promise<boolean>;
  readonly pause: () => void;
};

/** The cache folder's URI with a trailing slash; null where there is none. */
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

/** The content URI through which another app may read the file. */
export const contentUriOf = async (uri: string) => new File(uri).contentUri;

export function startTransfer({ url, file: fileUri, from, onProgress }: TransferRequest): Transfer {
  const options: Parameters<typeof File.createDownloadTask>[2] = {
    onProgress: ({ bytesWritten, totalBytes }) => onProgress(bytesWritten, totalBytes),
  };
  // On Android a task's resume data is the byte offset. The task itself hands it out only after a pause.
  const task = from
    ? DownloadTask.fromSavable({ url, fileUri, isDirectory: false, resumeData: String(from) }, options)
    : File.createDownloadTask(url, new File(fileUri), options);
  return {
    finished: (from ? task.resumeAsync() : task.downloadAsync()).then((written) => written !== null),
    pause() {
      if (task.state === 'active') task.pause();
    },
  };
}
