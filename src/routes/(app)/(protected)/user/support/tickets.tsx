import { TicketsScreen } from '@/account/support/tickets/TicketsScreen';

export default function Tickets() {
  return <TicketsScreen />;
}
