import { OpenGroupsScreen } from '@/tournaments/open/OpenGroupsScreen';

export default function OpenGroupsRoute() {
  return <OpenGroupsScreen />;
}
