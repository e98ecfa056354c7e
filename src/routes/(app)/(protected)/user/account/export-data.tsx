import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountExportDataRoute() {
  return <ComingSoon title="Export data" picture="safety" />;
}
