import { inAppPath, legacyAppPath } from '@/core/links/appLinks';
import { insteadOfGameRoom } from '@/core/links/insteadOfGameRoom';

import { followedLink } from './followedLink';

type SystemLink = { readonly path: string };

const HOME = '/user/home';

/** The router asks this for every link that the system hands over, before it opens anything. */
export function redirectSystemPath({ path }: SystemLink): string {
  try {
    const mapped = legacyAppPath(path);
    const target = insteadOfGameRoom(mapped ?? path) ?? mapped;
    followedLink.note(target ?? inAppPath(path) ?? '/');
    return target ?? path;
  } catch {
    // A link that can't be read here can't be shown to be harmless.
    return HOME;
  }
}
