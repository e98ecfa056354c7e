import { withLayoutContext } from 'expo-router';
import { createNativeStackNavigator } from 'expo-router/build/fork/native-stack/createNativeStackNavigator';
import type { ComponentProps } from 'react';

import { appStackRouter } from './appStackRouter';

const { Navigator } = createNativeStackNavigator();

/** The stack of every layout. It is the framework's own, whose `Stack` component would take no router of ours. */
export const AppStack = withLayoutContext((props: ComponentProps<typeof Navigator>) => (
  <Navigator {...props} UNSTABLE_router={appStackRouter} />
));
