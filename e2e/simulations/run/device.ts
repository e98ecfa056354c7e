import type { AxiosAdapter } from 'axios';

import type { Answer } from '../line';
import { createPhone, loadAnew } from '../phone';
import type { Order } from '../simulate';
import type { App } from './app';

export type Device = ReturnType<typeof createDevice>;

/** A phone on which the player plays a run, and what it can know of the service. */
export function createDevice(order: Order, name: string, playerId: string, answer: Answer) {
  const { time } = order;
  const known = {
    /** The last start that was answered: when the phone asked for it, and when the service answered. */
    start: { askedAt: -Infinity, answeredAt: -Infinity },
    /** Since the last save that is known to be taken, another one was sent. */
    isSaveInDoubt: false,
    /**
     * Deep sleep that nothing on the phone tells of: the clock that would was put back meanwhile, and no answer has come
     * since.
     */
    untoldMs: 0,
  };
  const phone = createPhone(order, answer, { name });
  let app: App | null = null;

  const watched =
    (network: AxiosAdapter): AxiosAdapter =>
    async (config) => {
      const askedAt = time.now();
      const isSave = config.url?.endsWith('/state');
      config.headers.set('in-doubt', String(known.isSaveInDoubt));
      if (isSave) known.isSaveInDoubt = true;
      const heard = await network(config);
      // In the background the phone may be about to sleep again, so the app takes no time from an answer there.
      if (askedAt > phone.wokeAt() && phone.isForeground()) known.untoldMs = 0;
      const isWhole = String(heard.data).endsWith('}');
      if (isSave && isWhole) known.isSaveInDoubt = false;
      if (isWhole && config.url?.endsWith('/start')) known.start = { askedAt, answeredAt: Number(heard.headers.at) };
      return heard;
    };

  return {
    ...phone,
    known,
    app: () => app,
    launch(): App {
      const load = (network: AxiosAdapter) =>
        loadAnew(() => (require('./app') as typeof import('./app')).startApp(watched(network), playerId));
      app = phone.start(load);
      return app;
    },
    kill(): void {
      phone.kill();
      app = null;
    },
  };
}
