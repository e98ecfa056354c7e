import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function GiftsRoute() {
  return <ComingSoon title="Gifts" picture="money" />;
}
