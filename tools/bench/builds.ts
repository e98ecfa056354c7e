/*
 * Runs Expo's command-line export for a project and, as a baseline for the real app, writes and
 * exports a minimal one. Both go through the same export step, which blocks until the build is on
 * disk, so a caller can measure the folder at once.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const root = process.cwd();

export const builds = join(root, '.build', 'bench');

/** The same framework and router with one screen that says "Hello". Returns the folder of its browser build. */
export function exportEmptyApp(): string {
  const source = join(root, '.build', 'empty-app');
  rmSync(source, { recursive: true, force: true });
  mkdirSync(join(source, 'app'), { recursive: true });
  // With the project's own dependencies the two builds differ only in app code. Nothing is
  // installed: imports resolve upward from this nested folder to the root's node_modules.
  const { dependencies } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'));
  writeFileSync(
    join(source, 'package.json'),
    JSON.stringify({ name: 'empty', version: '1.0.0', main: 'expo-router/entry', dependencies }),
  );
  writeFileSync(
    join(source, 'app.json'),
    JSON.stringify({
      expo: {
        name: 'empty',
        slug: 'empty',
        platforms: ['web'],
        plugins: ['expo-router'],
        web: { bundler: 'metro', output: 'single' },
      },
    }),
  );
  writeFileSync(
    join(source, 'app', 'index.js'),
    "import { Text } from 'react-native';\nexport default function Index() {\n  return <Text>Hello</Text>;\n}\n",
  );
  const output = join(builds, 'empty');
  exportApp(source, output, ['web']);
  return output;
}

/**
 * Give `output` as an absolute path, since the deletion resolves a relative one against this
 * process's folder and the CLI against `project`. A failed export throws.
 */
export function exportApp(project: string, output: string, platforms: string[]) {
  // An export keeps the previous export's scripts, which would be counted too.
  rmSync(output, { recursive: true, force: true });
  // ['web', 'android'] becomes --platform web --platform android.
  const chosen = platforms.flatMap((platform) => ['--platform', platform]);
  execFileSync(
    process.execPath,
    [join(root, 'node_modules/expo/bin/cli'), 'export', ...chosen, '--output-dir', output],
    {
      cwd: project,
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, CI: '1' },
    },
  );
}
