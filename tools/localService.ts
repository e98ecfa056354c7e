import { execFileSync, spawn } from 'node:child_process';
import { join } from 'node:path';

/** The service as one script, which starts in two thirds of the time that loading its 300 files through tsx takes. */
let script: Buffer | undefined;

/** Starts a local service of its own for one journey worker or one measurement; port 0 picks a free one. */
export async function startLocalService(port = 0) {
  // The command and not the library, which refuses to load inside a component test.
  script ??= execFileSync(
    'node_modules/.bin/esbuild',
    ['--bundle', join('service', 'main.ts'), '--platform=node', '--packages=external'],
    { maxBuffer: Infinity },
  );
  const child = spawn(process.execPath, ['-'], {
    env: { ...process.env, PORT: String(port) },
    stdio: ['pipe', 'pipe', 'inherit', 'ipc'],
  });
  child.stdin?.end(script);
  const origin = await new Promise<string>((resolve, reject) => {
    let said = '';
    child.stdout?.on('data', (part: Buffer) => {
      said += part.toString();
      const address = /http:\/\/127\.0\.0\.1:\d+/.exec(said);
      if (address) resolve(address[0]);
    });
    child.once('exit', (code) => reject(new Error(`The local service ended with code ${code}.\n${said}`)));
  });
  const ended = new Promise<void>((resolve) => child.once('exit', () => resolve()));
  return {
    origin,
    stop: () => {
      child.kill('SIGTERM');
      return ended;
    },
  };
}

/** The settings of an app that talks to this service. */
export const settingsFor =
  (service: string) =>
  (app: string): Record<string, string> => ({
    API_ORIGIN: service,
    WEB_ORIGIN: app,
    SITE_ORIGIN: service,
    COMMUNITY_URL: `${service}/community`,
    CONTENT_HOST: service,
    GEOLOCATION_ORIGIN: `${service}/geolocation`,
  });
