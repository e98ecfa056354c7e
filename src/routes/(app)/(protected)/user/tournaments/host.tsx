import { HostGameScreen } from '@/tournaments/host/HostGameScreen';

export default function HostGameRoute() {
  return <HostGameScreen />;
}
