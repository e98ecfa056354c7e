/*
 * Keeps the app's file system in one store that maps a URI to its bytes. File and directory
 * objects hold just a URI and look the rest up at each access, so they can exist before any bytes
 * do. Downloads write to the store, uploads read from it, and both go through host.network.
 */
import { host } from './host';
import { SharedObject } from './lenient';

const { files } = host.storage;
const folder = 'file:///data/user/0/app/';

class FileSystemFile extends SharedObject {
  readonly uri: string;

  constructor(uri: string) {
    super();
    this.uri = String(uri);
  }

  validatePath(): void {}

  get exists() {
    return files.has(this.uri);
  }

  get size() {
    return files.get(this.uri)?.length ?? 0;
  }

  get md5() {
    const bytes = files.get(this.uri);
    return bytes ? host.createHash('md5').update(bytes).digest('hex') : null;
  }

  get contentUri() {
    return this.uri.replace('file://', 'content://files');
  }

  open() {
    const bytes = files.get(this.uri);
    if (!bytes) throw new Error(`${this.uri} doesn't exist.`);
    return new FileHandle(bytes);
  }
}

class FileHandle extends SharedObject {
  readonly #bytes: Buffer;
  offset = 0;

  constructor(bytes: Buffer) {
    super();
    this.#bytes = bytes;
  }

  readBytes(length: number): Uint8Array {
    // subarray stops at the end: with 10 bytes and offset 8, asking for 5 returns 2, and the next
    // read returns an empty array. The copy keeps callers from changing the file through the
    // result.
    const read = Uint8Array.from(this.#bytes.subarray(this.offset, this.offset + length));
    this.offset += read.length;
    return read;
  }

  writeBytes(bytes: Uint8Array): void {
    // Overwrites in place. The bytes must fit between offset and the end, or set throws a
    // RangeError and offset stays where it was.
    this.#bytes.set(bytes, this.offset);
    this.offset += bytes.length;
  }

  close(): void {}
}

class FileSystemDirectory extends SharedObject {
  readonly uri: string;

  constructor(uri: string) {
    super();
    // Ends the URI in a slash whether or not it came with one. The prefix test in listAsRecords
    // needs it, or a folder named a would also list the files of ab.
    this.uri = String(uri).replace(/\/?$/, '/');
  }

  validatePath(): void {}

  create(): void {}

  listAsRecords() {
    return Array.from(files.keys())
      .filter((uri) => uri.startsWith(this.uri))
      .map((uri) => ({ uri, isDirectory: false }));
  }
}

class FileSystemDownloadTask extends SharedObject {
  start(url: string, to: FileSystemFile): Promise<string> {
    return this.resume(url, to, '0');
  }

  async resume(url: string, { uri }: FileSystemFile, from: string): Promise<string> {
    // Keeps the part that was already fetched: with 1000 bytes stored and from '400', the first
    // 400 stay and the download goes on at 400. From '0' starts afresh.
    let held = files.get(uri)?.subarray(0, Number(from)) ?? host.Buffer.alloc(0);
    await host.network.download(url, Number(from), (bytes, totalBytes) => {
      held = host.Buffer.concat([held, bytes]);
      // Stored after every chunk, so a download that breaks off leaves its bytes for resume.
      files.set(uri, held);
      this.emit('progress', { bytesWritten: held.length, totalBytes });
    });
    return uri;
  }
}

class FileSystemUploadTask extends SharedObject {
  async start(url: string, { uri }: FileSystemFile, options: { httpMethod: string; headers?: Record<string, string> }) {
    const headers = Object.entries(options.headers ?? {});
    const answer = await host.network.request(url, { method: options.httpMethod, headers, body: files.get(uri) });
    // Of headers with the same name, the last one wins.
    return { status: answer.status, headers: Object.fromEntries(answer.headers), body: answer.text };
  }
}

export const fileSystem = {
  FileSystemFile,
  FileSystemDirectory,
  FileSystemDownloadTask,
  FileSystemUploadTask,
  documentDirectory: `${folder}files/`,
  cacheDirectory: `${folder}cache/`,
  bundleDirectory: 'asset:///',
  availableDiskSpace: 1e9,
};
