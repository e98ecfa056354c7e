import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { transformSync } from '@babel/core';

import { root } from './setup.mjs';

/**
 * Fails when the React Compiler skips a component or hook. The build skips them silently, and an effect that
 * depends on one of their unmemoised functions then runs after every render.
 * Checks the files named on the command line, or all of src/.
 */

const named = process.argv.slice(2);
const files = named.length
  ? named
  : readdirSync(join(root, 'src'), { recursive: true }).map((file) => join('src', file));
const skipped = files.filter((file) => /^src\/.*(?<!\.test|\.d)\.tsx?$/.test(file)).flatMap(skippedIn);

for (const line of new Set(skipped)) console.error(line);
process.exit(skipped.length ? 1 : 0);

function skippedIn(file) {
  const source = readFileSync(join(root, file), 'utf8');
  if (!file.endsWith('.tsx') && !/\buse[A-Z]/.test(source)) return [];
  const lines = [];
  const logEvent = (_file, event) => {
    if (!['CompileError', 'CompileSkip', 'PipelineError'].includes(event.kind)) return;
    const line = (event.detail?.primaryLocation?.() ?? event.fnLoc)?.start?.line;
    lines.push(`${file}:${line} is not compiled: ${event.detail?.reason ?? event.reason ?? event.data}`);
  };
  transformSync(source, {
    filename: file,
    babelrc: false,
    configFile: false,
    code: false,
    parserOpts: { plugins: file.endsWith('.tsx') ? ['typescript', 'jsx'] : ['typescript'] },
    plugins: [['babel-plugin-react-compiler', { target: '19', panicThreshold: 'none', logger: { logEvent } }]],
  });
  return lines;
}
