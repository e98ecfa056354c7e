import type { IconName } from '@/kit/controls/Icon';
import type { DepositRail } from '@/wallet/depositTypes';

type RailCopy = { readonly title: string; readonly line: string; readonly icon: IconName };

export const DEPOSIT_RAIL_COPY: Readonly<Record<DepositRail, RailCopy>> = {
  bank_transfer: {
    title: 'Bank transfer',
    line: 'From any bank app. We give you an account to pay into.',
    icon: 'business-outline',
  },
  ussd: { title: 'USSD', line: 'No data needed — dial a code from your bank line.', icon: 'keypad-outline' },
  opay: { title: 'OPay', line: 'Pay from your OPay wallet.', icon: 'wallet-outline' },
  mobile_money: {
    title: 'Mobile money',
    line: 'MTN MoMo, Telecel Cash or AirtelTigo Money.',
    icon: 'phone-portrait-outline',
  },
  static_account: { title: 'Your account number', line: '', icon: 'card-outline' },
};

/** The service may offer a rail that is newer than this app, which could not ask for its details. */
export function isKnownRail(rail: string): rail is DepositRail {
  return Object.hasOwn(DEPOSIT_RAIL_COPY, rail);
}

/** The line under a rail's title, with the chosen USSD bank and the fee. */
export function railLine(rail: DepositRail, feeBps: number, bankName: string | undefined): string {
  const line = rail === 'ussd' && bankName ? `${bankName} · tap to change` : DEPOSIT_RAIL_COPY[rail].line;
  return feeBps > 0 ? `${line} A ${(feeBps / 100).toFixed(1)}% payment fee applies.`.trim() : line;
}
