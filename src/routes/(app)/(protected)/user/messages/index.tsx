import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function MessagesIndexRoute() {
  return <ComingSoon title="Messages" />;
}
