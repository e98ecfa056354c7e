import { ComingSoon } from '@/shell/frame/ComingSoon';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';

export default function AccountIndex() {
  return <ComingSoon title="Account" picture="safety" header={<TopHeaderBar />} />;
}
