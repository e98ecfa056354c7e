import { TournamentsScreen } from '@/tournaments/list/TournamentsScreen';

export default function TournamentsRoute() {
  return <TournamentsScreen />;
}
