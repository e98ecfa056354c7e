import { BackupCodesScreen } from '@/security/two-factor/BackupCodesScreen';

export default function BackupCodesRoute() {
  return <BackupCodesScreen />;
}
