import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function HostGameRoute() {
  return <ComingSoon title="Host a game" picture="prizes" />;
}
