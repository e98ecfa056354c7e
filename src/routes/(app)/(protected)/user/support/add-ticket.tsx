/*
 * Serves the add-ticket route with a screen picked through laterScreen.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const AddTicketScreen = laterScreen((screens) => screens.AddTicketScreen);

export default function AddTicket() {
  return <AddTicketScreen />;
}
