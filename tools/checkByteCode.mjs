import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { root } from './setup.mjs';

/** Fails on syntax of the phone's bundle that the phone's script engine can't compile, although Node and browsers run it. */

const compilers = { darwin: 'osx-bin/hermesc', linux: 'linux64-bin/hermesc', win32: 'win64-bin/hermesc.exe' };
const compiler = join(root, 'node_modules/hermes-compiler/hermesc', compilers[process.platform]);
const build = join(root, '.build/phone');
const { bundle } = JSON.parse(readFileSync(join(build, 'metadata.json'), 'utf8')).fileMetadata.android;
execFileSync(compiler, ['-w', '-O0', '-emit-binary', '-out', join(build, 'byteCode'), join(build, bundle)], {
  stdio: 'inherit',
});
