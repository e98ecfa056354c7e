import { ComingSoon } from '@/shell/frame/ComingSoon';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';

export default function TournamentsRoute() {
  return <ComingSoon title="Tournaments" picture="prizes" header={<TopHeaderBar />} />;
}
