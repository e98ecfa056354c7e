import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function SendGiftRoute() {
  return <ComingSoon title="Send a gift" picture="money" />;
}
