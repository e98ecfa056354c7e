import { useState } from 'react';

import type { SheetUser } from '@/messaging/profile/UserProfileSheet';

/** The player whom a list shows in its profile sheet: `<UserProfileSheet {...sheet} />`. */
export function usePlayerSheet() {
  const [user, setUser] = useState<SheetUser | null>(null);
  return { showPlayer: setUser, sheet: { user, onClose: () => setUser(null) } };
}
