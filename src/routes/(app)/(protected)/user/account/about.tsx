import { AboutScreen } from '@/account/about/AboutScreen';

export default function AccountAboutRoute() {
  return <AboutScreen />;
}
