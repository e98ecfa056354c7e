/*
 * Answers requests for known file types from the build folder, and the rest with the index page,
 * into which the settings are written as a script. The settings may depend on the origin, so the
 * server listens first and the page is completed afterwards.
 */
import { createReadStream, readFileSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';

const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.webp': 'image/webp',
};

/**
 * Serves a browser build on a free port of loopback and hands it its settings in the page,
 * so that one build can talk to any local service.
 */
export async function hostApp(folder: string, settingsFor: (origin: string) => Record<string, string>) {
  const built = readFileSync(join(folder, 'index.html'), 'utf8');
  let page = built;
  const server = createServer((request, response) => {
    // Joining onto '/' folds '..' away: '/../a.js?x=1' becomes '/a.js', below the folder.
    const path = join('/', request.url?.split('?')[0] ?? '');
    const file = join(folder, path);
    const type = TYPES[extname(file)];
    // The index file is left out because the copy on disk lacks the settings.
    if (type && path !== '/index.html' && statSync(file, { throwIfNoEntry: false })?.isFile()) {
      response.writeHead(200, { 'content-type': type, 'cache-control': 'max-age=3600' });
      createReadStream(file).pipe(response);
      return;
    }
    response.writeHead(200, { 'content-type': 'text/html', 'cache-control': 'no-store' });
    response.end(page);
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  // A '</script>' within a value would end the script early; JavaScript reads the escape as '<'
  // again.
  const settings = JSON.stringify(settingsFor(origin)).replaceAll('<', '\\u003c');
  page = built.replace('<head>', `<head><script>globalThis.BREVANTO_SETTINGS=${settings}</script>`);
  return {
    origin,
    close: () => {
      // Open connections would otherwise delay the closing of the server.
      server.closeAllConnections();
      server.close();
    },
  };
}
