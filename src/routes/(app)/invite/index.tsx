export { InviteRoute as default } from '@/shell/links/InviteRoute';
