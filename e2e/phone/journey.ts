import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import vm from 'node:vm';

import { expect, serviceTest } from '../support/journey';
import { Phone } from './phone';

const BUILD = '.build/phone';

/** A phone on which the app of `npm run build:phone` has started for the first time. What it throws fails the journey. */
export const test = serviceTest.extend<{ phone: Phone }, { bundle: vm.Script }>({
  // eslint-disable-next-line no-empty-pattern -- the runner reads the names of the fixtures from here
  bundle: [async ({}, provide) => provide(loadBundle()), { scope: 'worker' }],
  phone: async ({ bundle, service }, provide) => {
    const phone = new Phone(bundle, service);
    await phone.start();
    await provide(phone);
    expect(phone.errors, 'thrown in the app').toEqual([]);
  },
});

export { expect };

function loadBundle(): vm.Script {
  const { fileMetadata } = JSON.parse(readFileSync(join(BUILD, 'metadata.json'), 'utf8')) as {
    fileMetadata: { android: { bundle: string } };
  };
  const path = join(BUILD, fileMetadata.android.bundle);
  return new vm.Script(readFileSync(path, 'utf8'), { filename: path });
}
