import type Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';

type IconName = ComponentProps<typeof Ionicons>['name'];

export type RailItemRecord = {
  /** A route, or "community" for the community's web site. */
  readonly href: string;
  readonly label: string;
  /** The path that marks the item as selected. */
  readonly match: string;
  readonly icon: IconName;
  readonly iconActive: IconName;
  readonly badge?: 'messages' | 'notifications';
};

export type RailSection = { readonly heading?: string; readonly items: readonly RailItemRecord[] };

export const PAYOUT_ACCOUNTS = '/user/wallet/payout-accounts';
const REFERRAL_ITEMS = ['/user/refer', '/user/refer-leaderboard'];

const SECTIONS: readonly RailSection[] = [
  {
    items: [
      item('/user/home', 'Home', 'home'),
      item('/user/tournaments', 'Tournaments', 'game-controller'),
      item('/user/games', 'Play', 'grid'),
      item('/user/wallet', 'Wallet', 'wallet'),
    ],
  },
  {
    heading: 'Activity',
    items: [
      { ...item('/user/messages', 'Messages', 'chatbubbles'), badge: 'messages' },
      { ...item('/user/notifications', 'Notifications', 'notifications'), badge: 'notifications' },
      item('/user/games/history', 'Game History', 'time'),
      item('/user/wallet/transactions', 'Transactions', 'receipt'),
      item(PAYOUT_ACCOUNTS, 'Payout accounts', 'card'),
      item('/user/refer', 'Refer & Earn', 'gift'),
      item('/user/refer-leaderboard', 'Referral leaderboard', 'podium'),
    ],
  },
  {
    heading: 'Support',
    items: [
      item('/user/games/how-to-play', 'How to Play', 'help-buoy'),
      item('/user/faqs', 'Help Center', 'help-circle'),
      // No path equals this, so the item never looks selected.
      { ...item('community', 'Brevanto Community', 'people'), match: 'community' },
      item('/user/support/live-chat', 'Live Chat', 'chatbox-ellipses'),
      item('/user/support/tickets', 'Support Tickets', 'document-text'),
    ],
  },
];

export const ACCOUNT_ITEM = item('/user/account', 'Account Settings', 'settings');

/** The bar tab that shows a rail target. */
export const TAB_ROOTS: Readonly<Record<string, string>> = {
  '/user/home': 'home',
  '/user/tournaments': 'tournaments',
  '/user/games': 'games',
  '/user/wallet': 'wallet',
  '/user/account': 'account',
};

type Shown = { readonly moneyOutLocked: boolean; readonly referOffersOpen: boolean };

export function railSections({ moneyOutLocked, referOffersOpen }: Shown): RailSection[] {
  const isShown = ({ href }: RailItemRecord) =>
    !(moneyOutLocked && href === PAYOUT_ACCOUNTS) && (referOffersOpen || !REFERRAL_ITEMS.includes(href));
  return SECTIONS.map((section) => ({ ...section, items: section.items.filter(isShown) }));
}

export function isSelected(path: string, { match }: RailItemRecord): boolean {
  return path === match || path.startsWith(`${match}/`);
}

type PlainIcon = Extract<IconName, `${string}-outline`> extends `${infer Name}-outline` ? Name : never;

function item(href: string, label: string, icon: PlainIcon & IconName): RailItemRecord {
  return { href, label, match: href, icon: `${icon}-outline` as IconName, iconActive: icon };
}
