import { PinSetupScreen } from '@/security/pin/PinSetupScreen';

export default function SecurityPinRoute() {
  return <PinSetupScreen />;
}
