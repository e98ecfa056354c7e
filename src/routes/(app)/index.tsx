export { AppRootScreen as default } from '@/shell/boot/AppRootScreen';
