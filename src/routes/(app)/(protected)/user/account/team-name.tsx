import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountTeamNameRoute() {
  return <ComingSoon title="Team name" picture="safety" />;
}
