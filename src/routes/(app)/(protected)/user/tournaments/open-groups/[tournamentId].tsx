import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function OpenGroupsRoute() {
  return <ComingSoon title="Open groups" picture="prizes" />;
}
