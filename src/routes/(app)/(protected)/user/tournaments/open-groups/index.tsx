import { AllOpenGroupsScreen } from '@/tournaments/open/AllOpenGroupsScreen';

export default function AllOpenGroupsRoute() {
  return <AllOpenGroupsScreen />;
}
