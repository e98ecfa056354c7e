import { BonusInfoScreen } from '@/wallet/bonus/BonusInfoScreen';

export default function BonusInfoRoute() {
  return <BonusInfoScreen />;
}
