import { useEffect, useRef, useState } from 'react';

import { openAppSettings } from '@/platform/appSettings';
import { subscribeForeground } from '@/platform/appState';
import { readPushPermission } from '@/platform/push';

const REREAD_MS = 1500;

/** What the phone says to notifications of this app, and the way to its settings. */
export function usePushPermission() {
  const [status, setStatus] = useState('unknown');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    const read = () => void readStatus().then(setStatus);
    read();
    // Android reports the settings as opened at once, long before the player has changed anything there.
    const leave = subscribeForeground((isBack) => void (isBack && timer.current !== undefined && read()));
    return () => {
      leave();
      clearTimeout(timer.current);
    };
  }, []);

  function openSettings() {
    openAppSettings().then(
      () => (timer.current = setTimeout(() => void readStatus().then(setStatus), REREAD_MS)),
      () => undefined,
    );
  }

  return { status, openSettings };
}

function readStatus(): Promise<string> {
  return readPushPermission().then(
    ({ status }) => status || 'undetermined',
    () => 'unknown',
  );
}
