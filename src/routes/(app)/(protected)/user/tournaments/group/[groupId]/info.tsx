import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function GroupInfoRoute() {
  return <ComingSoon title="Group info" picture="prizes" />;
}
