export { DrawerLayout as default } from '@/shell/frame/DrawerLayout';

/**
 * Expo Router treats `user` as this group's initial route.
 */
export const unstable_settings = { anchor: 'user', initialRouteName: 'user' };
