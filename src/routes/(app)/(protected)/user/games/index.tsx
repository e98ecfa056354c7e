import { ComingSoon } from '@/shell/frame/ComingSoon';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';

export default function GamesIndexRoute() {
  return <ComingSoon title="Play" header={<TopHeaderBar />} />;
}
