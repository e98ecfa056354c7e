import { Stack } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { hydrateInvite } from '@/core/analytics/signupMemory';
import { SoundService } from '@/play/sound/SoundService';

import { startCrashReportingAgent } from './startCrashReportingAgent';

void hydrateInvite();

/** The outermost layout; nothing that it starts holds the first screen back. */
export function RootLayout() {
  useEffect(() => {
    void SoundService.hydrate();
    const idle = requestIdleCallback(startCrashReportingAgent);
    return () => cancelIdleCallback(idle);
  }, []);

  return (
    <GestureHandlerRootView style={styles.fill}>
      <Stack>
        <Stack.Screen name="(app)" options={{ headerShown: false }} />
      </Stack>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
