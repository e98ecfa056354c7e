export { UserTabsLayout as default } from '@/shell/frame/UserTabsLayout';

/**
 * Expo Router treats `home` as the initial route here.
 */
export const unstable_settings = { anchor: 'home', initialRouteName: 'home' };
