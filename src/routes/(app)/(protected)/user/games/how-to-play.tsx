import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function HowToPlayRoute() {
  return <ComingSoon title="How to Play" />;
}
