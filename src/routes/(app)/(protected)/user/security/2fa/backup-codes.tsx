import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function BackupCodesRoute() {
  return <ComingSoon title="Backup codes" picture="safety" />;
}
