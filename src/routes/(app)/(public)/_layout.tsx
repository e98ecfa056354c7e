import { Slot } from 'expo-router';

export const unstable_settings = { anchor: 'auth/login', initialRouteName: 'auth/login' };

export default function TabLayout() {
  return <Slot />;
}
