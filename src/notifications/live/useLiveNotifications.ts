import { validRows } from '@/core/api/schemas';
import { useSocketEvent } from '@/core/socket/useSocketEvent';
import { receiveNotification } from '@/notifications/notificationsSlice';
import { appNotification, type AppNotification } from '@/notifications/notificationTypes';
import { useAppDispatch } from '@/store/hooks';

/** Takes each notification of the real-time channel into the store, then tells the caller. */
export function useLiveNotifications(onReceived?: (notification: AppNotification) => void): void {
  const dispatch = useAppDispatch();
  useSocketEvent('user:notification', (payload) => {
    for (const notification of validRows(appNotification, [payload])) {
      dispatch(receiveNotification(notification));
      onReceived?.(notification);
    }
  });
}
