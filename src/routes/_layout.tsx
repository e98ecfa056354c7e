export { RootLayout as default } from '@/shell/boot/RootLayout';
