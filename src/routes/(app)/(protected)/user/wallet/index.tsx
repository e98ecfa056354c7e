import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';
import { WalletScreen } from '@/wallet/overview/WalletScreen';

export default function Home() {
  return <WalletScreen header={<TopHeaderBar />} />;
}
