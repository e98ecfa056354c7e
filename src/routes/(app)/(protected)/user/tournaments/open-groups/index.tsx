import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AllOpenGroupsRoute() {
  return <ComingSoon title="All open games" picture="prizes" />;
}
