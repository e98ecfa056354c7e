import type { PayoutAccount } from '@/wallet/payoutTypes';

export function isApproved({ review_status }: Pick<PayoutAccount, 'review_status'>): boolean {
  return review_status !== 'pending' && review_status !== 'rejected';
}

export function lastFour(account: PayoutAccount): string {
  return account.bank_account_number?.slice(-4) || '----';
}

/** "****6789 • ADA OBI". */
export function accountLine(account: PayoutAccount): string {
  return [`****${lastFour(account)}`, account.bank_account_name].filter(Boolean).join(' • ');
}
