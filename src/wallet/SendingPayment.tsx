import { Screen } from '@/kit/controls/Screen';
import { AppModal } from '@/kit/messages/AppModal';

import { StatusMessage } from './StatusMessage';

/**
 * Covers the whole display, tab bar included, while a payment is being sent, and the back button does nothing: a player
 * who left now would never learn what became of it.
 */
export function SendingPayment({ visible, title }: { readonly visible: boolean; readonly title: string }) {
  return (
    <AppModal visible={visible} label={title} onRequestClose={() => {}}>
      <Screen>
        <StatusMessage title={title} />
      </Screen>
    </AppModal>
  );
}
