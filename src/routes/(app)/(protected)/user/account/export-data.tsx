/*
 * Connects the export-data route to `ExportDataScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const ExportDataScreen = laterScreen((screens) => screens.ExportDataScreen);

export default function AccountExportDataRoute() {
  return <ExportDataScreen />;
}
