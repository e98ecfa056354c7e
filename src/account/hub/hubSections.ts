/*
 * Builds the Account hub's menu as plain data: titled sections whose rows carry their texts and a
 * press handler. A row whose condition fails becomes `false` and is dropped by `section`, and a
 * section left without rows is dropped at the end. The security and legal rows don't depend on the
 * player, so they are built once, when the module loads. Nothing navigates while the list is
 * built: `link` and `page` return handlers that act on a press, the first through the app's router
 * and the second through `openUrl`.
 */
import { router } from 'expo-router';

import { DELETE_ACCOUNT_ROUTE, EDIT_PROFILE_ROUTE, TEAM_NAME_ROUTE } from '@/account/accountRoutes';
import { LEGAL_URLS } from '@/account/legalUrls';
import type { AuthUser } from '@/core/auth/authSlice';
import type { IconName } from '@/kit/controls/Icon';
import { CHAT_RULES_URL } from '@/messaging/safety/chatRules';
import { openUrl } from '@/platform/openUrl';

export type HubSection = { readonly title: string; readonly rows: readonly HubRow[] };

/**
 * The hub screen uses `label` as a React key, so it must be unique within its section. `onPress`
 * may return anything, a promise included.
 */
export type HubRow = {
  readonly icon: IconName;
  readonly label: string;
  readonly hint: string;
  readonly destructive?: boolean;
  readonly onPress: () => unknown;
};

/**
 * Facts that the user record doesn't hold. `isReadOnly` hides the elite row and the whole Security
 * section, `isReferralOpen` adds the referral row and rewords the streak hint, and
 * `moneyOutLocked` hides the payout accounts.
 */
type Conditions = { readonly isReadOnly: boolean; readonly isReferralOpen: boolean; readonly moneyOutLocked: boolean };

/** The hub's rows for this player; a section without rows is left out. */
export function hubSections(user: AuthUser, { isReadOnly, isReferralOpen, moneyOutLocked }: Conditions): HubSection[] {
  // Either flag is enough, and both are text: a missing one counts as no.
  const isStaff = user.is_admin === 'Yes' || user.is_staff === 'Yes';
  // Asks for a name while one is required; otherwise it shows the current username.
  const teamHint = user.team_handle_required ? 'Set the name players see you by' : (user.username ?? '');
  const streakHint = isReferralOpen ? 'Top referrers, and your daily streak' : 'Your daily streak';
  // Both versions lead to the same route and differ in wording alone. `link` doesn't set
  // `destructive`, so it is added where the row is placed.
  const closure =
    user.deletion_status === 'PENDING'
      ? link('trash-outline', 'Account scheduled to close', 'Tap to keep your account', DELETE_ACCOUNT_ROUTE)
      : link('trash-outline', 'Delete my account', 'Permanently close your Brevanto account', DELETE_ACCOUNT_ROUTE);

  // Order here is the order on screen. A condition in front of `link` must be a real boolean,
  // because `section` removes `false` and nothing else.
  return [
    section('Account', [
      link('person-circle-outline', 'Edit profile', 'Name, username, phone, avatar', EDIT_PROFILE_ROUTE),
      isStaff && link('shield-checkmark-outline', 'Team name', teamHint, TEAM_NAME_ROUTE),
      !isReadOnly && link('trophy-outline', 'Elite games', 'Go Elite, and sharing your wins', '/user/account/elite'),
      link('chatbubble-ellipses-outline', 'Messages', 'Your direct messages & conversations', '/user/messages'),
      isReferralOpen && link('gift-outline', 'Refer & Earn', 'Invite friends and earn rewards', '/user/refer'),
      link('trophy-outline', 'Leaderboard & streak', streakHint, '/user/refer-leaderboard'),
    ]),
    section('Security', isReadOnly ? [] : SECURITY),
    section('Finance', [
      link('wallet-outline', 'Wallets', 'Balances, deposits, withdrawals', '/user/wallet'),
      link('receipt-outline', 'Transactions', 'All your wallet activity', '/user/wallet/transactions'),
      !moneyOutLocked &&
        link('card-outline', 'Payout accounts', 'Bank accounts for withdrawals', '/user/wallet/payout-accounts'),
    ]),
    section('App', [
      link('notifications-outline', 'Notifications', 'In-app + push preferences', '/user/settings/notifications'),
      link('color-palette-outline', 'Display & language', 'Theme, currency, locale', '/user/settings/display'),
    ]),
    section('Support', [
      link('help-circle-outline', 'FAQs', 'Common questions', '/user/faqs'),
      link('chatbubbles-outline', 'Contact support', 'Get help from a human', '/user/support/tickets'),
    ]),
    section('About', [
      link(
        'cash-outline',
        'How prizes and fees work',
        'The fee for every entry, the places paid, worked examples',
        '/user/prizes',
      ),
      link('information-circle-outline', 'About Brevanto', 'App version, legal entity', '/user/account/about'),
    ]),
    section('Your data', [
      link(
        'download-outline',
        'Get a copy of my data',
        'Everything we hold about you, in one file',
        '/user/account/export-data',
      ),
      { ...closure, destructive: true },
    ]),
    section('Legal', LEGAL),
  ].filter(({ rows }) => rows.length > 0);
}

/**
 * This constant and `LEGAL` may stand below `hubSections` because that function reads them when it
 * is called, after the module has loaded. They can call `link` and `page` above their definitions
 * because function declarations are hoisted.
 */
const SECURITY = [
  link('finger-print-outline', 'Login & PIN', 'Biometrics, transaction PIN, change password', '/user/security'),
  link('shield-checkmark-outline', 'Two-factor authentication', 'TOTP + backup codes', '/user/security/2fa'),
  link(
    'card-outline',
    'Verify identity (KYC)',
    'Confirm your identity to raise withdrawal limits',
    '/user/account/verify-identity',
  ),
  link(
    'phone-portrait-outline',
    "Where you're signed in",
    'See your devices and sign any of them out',
    '/user/security/devices',
  ),
];

/**
 * These rows hold addresses for `openUrl`. An in-app route belongs in `link`, which hands it to
 * the router.
 */
const LEGAL = [
  page('trophy-outline', 'Official Rules', 'How tournaments and prizes work', LEGAL_URLS.officialRules),
  page('shield-outline', 'Privacy policy', 'How we handle your data', LEGAL_URLS.privacy),
  page('document-text-outline', 'Terms of service', 'Rules for using Brevanto', LEGAL_URLS.terms),
  page('chatbubbles-outline', 'Chat rules', 'What is allowed in chat, and how to report', CHAT_RULES_URL),
  page('trash-outline', 'Data deletion policy', 'How to delete your account + data', LEGAL_URLS.dataDeletion),
  page('cash-outline', 'Return & refund policy', 'When refunds apply', LEGAL_URLS.refund),
];

function section(title: string, rows: readonly (HubRow | false)[]): HubSection {
  // Keeps the order of the rows left: an edit row, `false` and a messages row give two rows. The
  // comparison with `false` also narrows the type, so no cast is needed.
  return { title, rows: rows.filter((row) => row !== false) };
}

function link(icon: IconName, label: string, hint: string, route: string): HubRow {
  return { icon, label, hint, onPress: () => router.push(route) };
}

function page(icon: IconName, label: string, hint: string, address: string): HubRow {
  return { icon, label, hint, onPress: () => openUrl(address) };
}
