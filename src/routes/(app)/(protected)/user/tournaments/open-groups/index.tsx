/*
 * Serves the open groups index, which takes no tournament id.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const AllOpenGroupsScreen = laterScreen((screens) => screens.AllOpenGroupsScreen);

export default function AllOpenGroupsRoute() {
  return <AllOpenGroupsScreen />;
}
