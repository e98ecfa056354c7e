import { SendGiftScreen } from '@/wallet/gifts/SendGiftScreen';

export default function SendGiftRoute() {
  return <SendGiftScreen />;
}
