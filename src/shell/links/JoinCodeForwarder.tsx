import { useLocalSearchParams, usePathname } from 'expo-router';

import { legacyAppPath } from '@/core/links/appLinks';
import { PageMeta } from '@/kit/web/PageMeta';

import { FollowLink } from './FollowLink';

/** Both short forms of a group's join link lead to the join screen. */
export function JoinCodeForwarder() {
  const { code } = useLocalSearchParams<{ code?: string }>();
  const prefix = usePathname().startsWith('/invite') ? '/invite/join/' : '/join/';
  return (
    <>
      <PageMeta title="Join a game on Brevanto" noindex />
      <FollowLink to={legacyAppPath(prefix + (code ?? '').trim()) ?? '/user/home'} />
    </>
  );
}
