import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function TournamentDetailRoute() {
  return <ComingSoon title="Tournament" picture="prizes" />;
}
