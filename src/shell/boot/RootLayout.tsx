import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { APP_VERSION, RELEASE_PLATFORM } from '@/core/analytics/buildInfo';
import { configureAnalytics, startAnalyticsLifecycle } from '@/core/analytics/eventQueue';
import { hydrateInvite } from '@/core/analytics/signupMemory';
import { GraphicsTrial } from '@/platform/graphics';
import { whenIdle } from '@/platform/whenIdle';
import { SoundService } from '@/play/sound/SoundService';
import { AppStack } from '@/shell/frame/AppStack';
// Modules are evaluated lazily, but these must run at launch: they record the launch URL before the router changes it,
// start listening to the network, and load the settings that the first game needs.
import '@/platform/launchAddress';
import '@/platform/network';
import '@/play/art/graphicsTier';

import { BOOT_BACKGROUND } from './PageLoader';
import { startCrashReportingAgent } from './startCrashReportingAgent';

void hydrateInvite();
configureAnalytics({ platform: RELEASE_PLATFORM, appVersion: APP_VERSION });
startAnalyticsLifecycle();

/** The outermost layout; nothing that it starts holds the first screen back. */
export function RootLayout() {
  useEffect(() => {
    void SoundService.hydrate();
    return whenIdle(startCrashReportingAgent);
  }, []);

  return (
    <GestureHandlerRootView style={styles.fill}>
      <AppStack screenOptions={{ contentStyle: styles.background }}>
        <AppStack.Screen name="(app)" options={{ headerShown: false }} />
      </AppStack>
      <GraphicsTrial />
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, background: { backgroundColor: BOOT_BACKGROUND } });
