import { router, useFocusEffect } from 'expo-router';

import { TICKETS_ROUTE } from './supportRoutes';

/** Leads on to the tickets list. A plain redirect would put a second list on top of the stack's anchor. */
export function SupportIndex() {
  useFocusEffect(() => router.dismissTo(TICKETS_ROUTE));
  return null;
}
