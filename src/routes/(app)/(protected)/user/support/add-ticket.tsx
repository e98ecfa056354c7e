import { AddTicketScreen } from '@/account/support/add-ticket/AddTicketScreen';

export default function AddTicket() {
  return <AddTicketScreen />;
}
