import { useState } from 'react';

import { useReconnect } from '@/core/socket/useSocket';
import { useOnFocus } from '@/kit/data/useOnFocus';

/**
 * Whether the picture at this address couldn't be loaded. No picture asks again by itself, so draw it anew whenever it
 * isn't lost: that is so again when the connection is back, and when the player returns to the screen.
 */
export function useLostPicture(address: string | null | undefined) {
  const [lost, setLost] = useState<string | null>(null);
  const askAgain = () => setLost(null);
  useReconnect(askAgain);
  useOnFocus((isReturn) => void (isReturn && askAgain()));
  return { isLost: Boolean(address) && address === lost, onError: () => setLost(address ?? null) };
}
