import { FaqsScreen } from '@/account/faqs/FaqsScreen';

export default function FAQsRoute() {
  return <FaqsScreen />;
}
