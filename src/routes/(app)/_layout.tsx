export { AppGroupLayout as default } from '@/shell/boot/AppGroupLayout';
