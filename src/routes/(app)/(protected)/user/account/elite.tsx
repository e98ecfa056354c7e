import { EliteScreen } from '@/account/elite/EliteScreen';

export default function AccountEliteRoute() {
  return <EliteScreen />;
}
