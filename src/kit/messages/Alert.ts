import { watchSession } from '@/core/auth/sessionEpoch';
import { nativeAlert } from '@/platform/nativeAlert';

export type AlertButton = {
  readonly text?: string;
  readonly onPress?: () => void;
  readonly style?: 'default' | 'cancel' | 'destructive';
};

type AlertOptions = {
  readonly cancelable?: boolean;
  /** Runs only when the player leaves the alert without choosing a button. */
  readonly onDismiss?: () => void;
};

export type AlertRequest = {
  readonly id: number;
  readonly title: string;
  readonly message?: string;
  readonly buttons: readonly AlertButton[];
  readonly cancelable: boolean;
  readonly onDismiss?: () => void;
  /** It has two or more buttons. With one it is a notice. */
  readonly asks: boolean;
  /** True once nobody may answer it: the session in which it asked something has ended. A notice never gets there. */
  readonly isOver: () => boolean;
};

type Deliver = (request: AlertRequest) => void;

let host: Deliver | null = null;
let lastId = 0;

export const Alert = { alert };

/**
 * Registers the one alert host. A later host replaces it, and an old host's unsubscribe leaves the new one in place.
 */
export function subscribeAlertHost(deliver: Deliver): () => void {
  host = deliver;
  return () => {
    if (host === deliver) host = null;
  };
}

function alert(title: string, message?: string, buttons?: readonly AlertButton[], options?: AlertOptions): void {
  if (!host) {
    nativeAlert(title, message, buttons, options);
    return;
  }
  lastId += 1;
  const asks = buttons !== undefined && buttons.length > 1;
  host({
    id: lastId,
    title,
    message,
    buttons: buttons?.length ? buttons : [{ text: 'OK' }],
    cancelable: options?.cancelable !== false,
    onDismiss: options?.onDismiss,
    asks,
    isOver: asks ? watchSession() : () => false,
  });
}
