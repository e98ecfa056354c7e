/*
 * Shows `HomeScreen` through a direct import instead of `laterScreen`.
 */
import { HomeScreen } from '@/home/feed/HomeScreen';

export default function Home() {
  return <HomeScreen />;
}
