export { JoinCodeForwarder as default } from '@/shell/links/JoinCodeForwarder';
