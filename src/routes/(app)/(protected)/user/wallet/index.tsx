/*
 * Serves the wallet index and supplies TopHeaderBar as the screen's header.
 */
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';
import { laterScreen } from '@/shell/later/laterScreen';

const WalletScreen = laterScreen((screens) => screens.WalletScreen);

export default function Home() {
  return <WalletScreen header={<TopHeaderBar />} />;
}
