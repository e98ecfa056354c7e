import { usePathname } from 'expo-router';
import { useEffect, useState } from 'react';

import type { AppNotification } from '@/notifications/notificationTypes';
import { openDeepLink } from '@/notifications/openDeepLink';

import { playIncomingSound } from './chime';
import { isAlreadyInView } from './isAlreadyInView';
import { useLiveNotifications } from './useLiveNotifications';

type Banner = {
  readonly notification: AppNotification;
  /** 'held' is under the pointer or has the focus; 'leaving' is fading out. */
  readonly status: 'shown' | 'held' | 'leaving';
};

export const BANNER_TIMES_MS = { shown: 4500, leaving: 220 } as const;

/** Which live notification the banner shows, and for how long. A newer one replaces it at once. */
export function useNotificationBanner() {
  const path = usePathname();
  const [banner, setBanner] = useState<Banner | null>(null);

  useLiveNotifications((notification) => {
    void playIncomingSound(notification.kind);
    if (!isAlreadyInView(notification, path)) setBanner({ notification, status: 'shown' });
  });

  useEffect(() => {
    if (!banner || banner.status === 'held') return undefined;
    const next: Banner | null = banner.status === 'shown' ? { ...banner, status: 'leaving' } : null;
    const timer = setTimeout(() => setBanner((now) => (now === banner ? next : now)), BANNER_TIMES_MS[banner.status]);
    return () => clearTimeout(timer);
  }, [banner]);

  const moveTo = (status: Banner['status']) =>
    setBanner((now) => (now && now.status !== 'leaving' && now.status !== status ? { ...now, status } : now));

  return {
    notification: banner?.notification ?? null,
    isLeaving: banner?.status === 'leaving',
    hold: () => moveTo('held'),
    release: () => moveTo('shown'),
    hide: () => moveTo('leaving'),
    open() {
      if (banner?.status === 'leaving') return;
      openDeepLink(banner?.notification.deep_link);
      moveTo('leaving');
    },
  };
}
