import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function PlayRoute() {
  return <ComingSoon title="Play" />;
}
