import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function FAQsRoute() {
  return <ComingSoon title="Help Center" />;
}
