import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function JoinByInviteRoute() {
  return <ComingSoon title="Join a game" />;
}
