import { GiftsScreen } from '@/wallet/gifts/GiftsScreen';

export default function GiftsRoute() {
  return <GiftsScreen />;
}
