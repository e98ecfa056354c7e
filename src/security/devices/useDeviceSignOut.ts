import { revokeMySession } from '@/account/accountExtras';
import { selectAuthToken } from '@/core/auth/authSlice';
import { useAction } from '@/kit/data/useAction';
import { Alert } from '@/kit/messages/Alert';
import { signOut } from '@/session/signOut';
import { useAppSelector, useAppStore } from '@/store/hooks';

export type SignOutListeners = {
  readonly onSignedOut: () => Promise<void>;
  readonly onError: (text: string) => void;
};

export const ALL_DEVICES = 'all';

/**
 * Ends one device's session, or all. When this device is among all, the reload that follows is refused, and the API client
 * signs the app out.
 */
export function useDeviceSignOut(deviceId: string, name: string, { onSignedOut, onError }: SignOutListeners) {
  const token = useAppSelector(selectAuthToken) ?? '';
  const store = useAppStore();
  return useAction(
    async () => {
      const revoke = () => revokeMySession(token, deviceId);
      if (deviceId === store.getState().auth.deviceId) return signOut(store, revoke);
      const { data } = await revoke();
      Alert.alert(deviceId === ALL_DEVICES ? 'Signed out everywhere' : `Signed out of ${name}`, data.note ?? '');
      await onSignedOut();
    },
    {
      fallback: "Couldn't sign that device out.",
      recheck: onSignedOut,
      onFailure: (_failure, text) => onError(text),
    },
  );
}
