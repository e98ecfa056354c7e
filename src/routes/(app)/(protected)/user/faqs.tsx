/*
 * Connects the FAQs route to `FaqsScreen`, obtained through `laterScreen`.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const FaqsScreen = laterScreen((screens) => screens.FaqsScreen);

export default function FAQsRoute() {
  return <FaqsScreen />;
}
