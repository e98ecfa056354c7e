import { ComingSoon } from '@/shell/frame/ComingSoon';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';

export default function Home() {
  return <ComingSoon title="Wallet" picture="money" header={<TopHeaderBar />} />;
}
