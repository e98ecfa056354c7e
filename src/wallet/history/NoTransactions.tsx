import type { ButtonProps } from '@/kit/controls/Button';
import { EmptyState } from '@/kit/data/EmptyState';

export function NoTransactions({ action }: { readonly action?: ButtonProps }) {
  return (
    <EmptyState
      icon="receipt-outline"
      title="No transactions yet"
      text="Top up your wallet and join a tournament — your activity will show up here."
      actions={action && [action]}
    />
  );
}
