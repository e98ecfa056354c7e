import { AccountHubScreen } from '@/account/hub/AccountHubScreen';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';

export default function AccountIndex() {
  return <AccountHubScreen header={<TopHeaderBar />} />;
}
