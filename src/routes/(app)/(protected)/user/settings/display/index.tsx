import { ComingSoon } from '@/shell/frame/ComingSoon';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';

export default function DisplaySettingsRoute() {
  return <ComingSoon title="Display settings" header={<TopHeaderBar />} />;
}
