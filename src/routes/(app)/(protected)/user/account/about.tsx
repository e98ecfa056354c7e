/*
 * Connects the account's about route to `AboutScreen`, obtained through `laterScreen`.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const AboutScreen = laterScreen((screens) => screens.AboutScreen);

export default function AccountAboutRoute() {
  return <AboutScreen />;
}
