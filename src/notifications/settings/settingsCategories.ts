/*
 * Lists the notification categories and their kinds as plain data for the settings, with the texts
 * that name them. An entry is tied to its category by `key`, and its kinds are keyed by the same
 * names that appear in the `kind_disabled` map of the preferences. Nothing here enforces
 * `readOnly`: the code that draws the switches has to act on it.
 */
import type { NotificationCategory, NotificationKind } from '@/notifications/notificationTypes';

export type SettingsCategory = {
  readonly key: NotificationCategory;
  /**
   * The settings tests find switches by these texts and by those of the kinds, so a new wording
   * has to be made there too.
   */
  readonly label: string;
  readonly description: string;
  /** Always on: the player can switch off neither the category nor one of its kinds. */
  readonly readOnly: boolean;
  /** The label of each kind, in the order shown. */
  readonly kinds: Readonly<Record<NotificationKind, string>>;
};

/**
 * The array sets the order of the categories. Within `kinds` the order of writing counts, because
 * an object keeps its text keys in that order; a key that looks like a whole number would jump to
 * the front.
 */
export const NOTIFICATION_SETTINGS_CATEGORIES: readonly SettingsCategory[] = [
  {
    key: 'transactional',
    label: 'Wallet & payouts',
    description: 'Deposits, withdrawals, KYC outcomes. Always on for safety.',
    readOnly: true,
    kinds: {
      wallet_credit: 'Wallet credit',
      wallet_debit: 'Wallet debit',
      withdrawal_processing: 'Withdrawal processing',
      withdrawal_completed: 'Withdrawal completed',
      withdrawal_failed: 'Withdrawal failed',
      withdrawal_on_hold: 'Withdrawal on hold',
      withdrawal_released: 'Held money returned',
      wallet_debt_update: 'Amount owed',
      transaction_note: 'Note from support',
      support_reply: 'Reply to your support ticket',
      payout_received: 'Payout received',
      kyc_approved: 'KYC approved',
      kyc_rejected: 'KYC rejected',
      gift_received: 'Gift received',
      gift_expiring: 'Gift about to go back',
      gift_used: 'Your gift was played',
      gift_returned: 'Gift returned to you',
    },
  },
  {
    key: 'social',
    label: 'Messages & mentions',
    description: 'Direct messages, group chats, @mentions, reactions.',
    readOnly: false,
    kinds: {
      dm_message: 'Direct messages',
      group_message: 'Group messages',
      conversation_group_message: 'Conversation group messages',
      mention: '@mentions',
      reaction: 'Reactions',
      tournament_invite: 'Tournament invites',
    },
  },
  {
    key: 'engagement',
    label: 'Tournaments & updates',
    description: 'New tournaments, "your group filled", reminders.',
    readOnly: false,
    kinds: {
      tournament_announcement: 'New tournaments',
      tournament_group_filled: 'Your group filled',
      tournament_almost_full: '1 more to start',
      tournament_needs_players: 'Games that need players',
      schedule_today: "Today's games (overnight and midday)",
      schedule_reminder: 'Evening reminder (days you tapped Remind me)',
      tournament_started: 'Tournament started',
      tournament_settled: 'Results are in',
      attempt_deadline_reminder: 'Ending soon reminders',
      streak_reminder: 'Streak reminders',
      marketing: 'Tips & marketing',
    },
  },
];
