import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function SecurityDevicesRoute() {
  return <ComingSoon title="Devices" picture="safety" />;
}
