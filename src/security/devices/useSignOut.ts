import { revokeMySession } from '@/account/accountExtras';
import { endStoredSession, selectAuthToken } from '@/core/auth/authSlice';
import { useAction } from '@/kit/data/useAction';
import { Alert } from '@/kit/messages/Alert';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

export type SignOutListeners = {
  readonly onSignedOut: () => Promise<void>;
  readonly onError: (text: string) => void;
};

export const ALL_DEVICES = 'all';

/**
 * Ends one device's session, or all. When this device is among them, the reload that follows is refused, and the API
 * client signs the app out.
 */
export function useSignOut(deviceId: string, name: string, { onSignedOut, onError }: SignOutListeners) {
  const token = useAppSelector(selectAuthToken) ?? '';
  const ownId = useAppSelector((state) => state.auth.deviceId);
  const dispatch = useAppDispatch();
  return useAction(
    async () => {
      // The player may close the app before the service has answered.
      if (deviceId === ALL_DEVICES || deviceId === ownId) dispatch(endStoredSession());
      const { data } = await revokeMySession(token, deviceId);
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
