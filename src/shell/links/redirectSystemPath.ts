import { inAppPath, legacyAppPath } from '@/core/links/appLinks';
import { followedLink } from '@/core/links/followedLink';
import { insteadOfGameRoom } from '@/core/links/insteadOfGameRoom';

type SystemLink = { readonly path: string };

const HOME = '/user/home';

/** The router calls this for every link from the system, and opens the route that it returns. */
export function redirectSystemPath({ path }: SystemLink): string {
  try {
    const mapped = legacyAppPath(path);
    const target = insteadOfGameRoom(mapped ?? path) ?? mapped;
    followedLink.note(target ?? inAppPath(path) ?? '/');
    return target ?? path;
  } catch {
    // A link that can't be parsed might lead to the game room, so go to Home instead.
    return HOME;
  }
}
