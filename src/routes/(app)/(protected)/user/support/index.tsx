/*
 * Serves the support index route, importing its screen directly, without laterScreen.
 */
import { SupportIndex } from '@/account/support/SupportIndex';

export default function SupportIndexRoute() {
  return <SupportIndex />;
}
