import { ReferEarnScreen } from '@/home/referrals/ReferEarnScreen';

export default function ReferRoute() {
  return <ReferEarnScreen />;
}
