/*
 * Connects the backup-codes route to `BackupCodesScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const BackupCodesScreen = laterScreen((screens) => screens.BackupCodesScreen);

export default function BackupCodesRoute() {
  return <BackupCodesScreen />;
}
