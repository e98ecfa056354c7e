/*
 * Shows `AccountHubScreen` and hands it the top bar, so the route chooses the header.
 */
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';
import { laterScreen } from '@/shell/later/laterScreen';

const AccountHubScreen = laterScreen((screens) => screens.AccountHubScreen);

export default function AccountIndex() {
  return <AccountHubScreen header={<TopHeaderBar />} />;
}
