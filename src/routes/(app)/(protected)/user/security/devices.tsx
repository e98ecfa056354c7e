import { DevicesScreen } from '@/security/devices/DevicesScreen';

export default function SecurityDevicesRoute() {
  return <DevicesScreen />;
}
