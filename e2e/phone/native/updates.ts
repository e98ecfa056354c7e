/*
 * Plays the over-the-air updates of one run of the app. What runs is fixed on load from
 * `storage.downloadedUpdate`, while checking and fetching look at `owner.update` when called. Both
 * report through `tell`, which keeps the state that the app follows by events.
 */
import { host } from './host';
import { EventEmitter } from './lenient';
import { after, guarded } from './time';

const { owner, storage } = host;
/** A downloaded update runs from the next start on. */
const running = storage.downloadedUpdate;
const manifestOf = (id: string | null) =>
  id && JSON.stringify({ id, createdAt: '2026-01-01T00:00:00.000Z', assets: [], metadata: {}, extra: {} });

let context = { sequenceNumber: 0 };

/** Over-the-air updates. */
export const updatesModule = Object.assign(new EventEmitter(), {
  isEnabled: owner.update !== null,
  isEmbeddedLaunch: !running,
  updateId: running ?? (owner.update && 'embedded'),
  manifestString: manifestOf(running),
  commitTime: new Date(host.startedAt).toISOString(),
  initialContext: context,
  async checkForUpdateAsync() {
    // The app's built-in version counts as "embedded". With "a" running, an owner's update "b" is
    // available and "a" isn't.
    const isAvailable = owner.update !== (running ?? 'embedded');
    const manifestString = manifestOf(owner.update);
    tell({ isUpdateAvailable: isAvailable, latestManifestString: manifestString });
    return { isAvailable, isRollBackToEmbedded: false, ...(isAvailable && { manifestString }) };
  },
  async fetchUpdateAsync() {
    await after(owner.updateTakesMs);
    storage.downloadedUpdate = owner.update;
    const manifestString = manifestOf(owner.update);
    tell({ isUpdatePending: true, downloadedManifestString: manifestString });
    return { isNew: true, isRollBackToEmbedded: false, manifestString };
  },
});

function tell(change: object): void {
  // Earlier changes stay and the number grows by one: after a check and a fetch the context holds
  // the entries of both, with number 2.
  context = { ...context, ...change, sequenceNumber: context.sequenceNumber + 1 };
  guarded(() => updatesModule.emit('Expo.nativeUpdatesStateChangeEvent', { context }));
}
