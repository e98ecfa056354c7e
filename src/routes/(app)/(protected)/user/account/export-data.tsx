import { ExportDataScreen } from '@/account/export/ExportDataScreen';

export default function AccountExportDataRoute() {
  return <ExportDataScreen />;
}
