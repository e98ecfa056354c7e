import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function GroupLobbyRoute() {
  return <ComingSoon title="Group" picture="prizes" />;
}
