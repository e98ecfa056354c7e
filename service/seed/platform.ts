/*
 * Provides what a local run starts with: the platform's switches and a table of money rules.
 * seedPlatform builds the switches anew on each call, so a change made to one world's switches
 * doesn't carry over into the next world. MONETIZATION is a single constant shared by whoever
 * imports it. It is checked against the app's own MonetizationConfig type yet keeps its literal
 * values, so a missing or misnamed field fails at compile time. In its units a rake of 1_200 is 12
 * percent, and an NGN minimum withdrawal of 100_000 is 1,000 naira.
 */
import type { MonetizationConfig } from '../../src/core/money/monetization';

/** Where every caller of a local service seems to be. */
export const COUNTRY = 'NG';

/** What the platform tells every app, signed in or not. */
export type Platform = {
  /**
   * A Record over a closed list of names needs a value for each one: a name added here doesn't
   * compile until seedPlatform sets it too.
   */
  flags: Record<
    'deposits_enabled' | 'withdrawals_enabled' | 'tournament_entry_enabled' | 'signup_enabled' | 'social_login_enabled',
    boolean
  >;
  disabled_game_ids: string[];
  /**
   * Stored apart from the withdrawals_enabled flag; setting one leaves the other as it was.
   */
  money_out_locked: boolean;
  game_render: { nova_profile: 'A' | 'B' | 'C'; diagnostics: boolean };
  /**
   * While nothing is scheduled, starts_at is null and not an empty string.
   */
  maintenance: { active: boolean; message: string; scheduled: boolean; starts_at: string | null };
};

export function seedPlatform(): Platform {
  return {
    flags: {
      deposits_enabled: true,
      withdrawals_enabled: true,
      tournament_entry_enabled: true,
      signup_enabled: true,
      social_login_enabled: true,
    },
    disabled_game_ids: [],
    money_out_locked: false,
    game_render: { nova_profile: 'A', diagnostics: false },
    maintenance: { active: false, message: '', scheduled: false, starts_at: null },
  };
}

/** Amounts in minor units, rates in hundredths of a percent. */
export const MONETIZATION = {
  payments: { deposit_currencies: ['NGN', 'GHS'] },
  withdrawal_fee: {
    NGN: {
      percentage_bps: 0,
      flat_minor: 5_000,
      min_withdrawal_minor: 100_000,
      max_withdrawal_minor: 50_000_000,
      methods: {
        bank: {
          tiers: [
            { up_to_minor: 500_000, flat_minor: 1_000 },
            { up_to_minor: 5_000_000, flat_minor: 2_500 },
            { up_to_minor: null, flat_minor: 5_000 },
          ],
          min_withdrawal_minor: 100_000,
        },
      },
    },
    GHS: {
      percentage_bps: 100,
      cap_minor: 2_000,
      min_withdrawal_minor: 1_000,
      max_withdrawal_minor: 1_000_000,
      methods: {
        bank: { tiers: [{ up_to_minor: null, flat_minor: 800 }], min_withdrawal_minor: 5_000 },
        mobile_money: { tiers: [], percentage_bps: 100, cap_minor: 1_000, min_withdrawal_minor: 1_000 },
      },
    },
  },
  deposit_limits: {
    NGN: { min_deposit_minor: 10_000, max_deposit_minor: 100_000_000 },
    GHS: { min_deposit_minor: 500, max_deposit_minor: 2_000_000 },
  },
  rake: {
    FREE: { percentage_bps: 0 },
    BRONZE: { percentage_bps: 1_200 },
    SILVER: { percentage_bps: 1_000 },
    GOLD: { percentage_bps: 800 },
    PLATINUM: { percentage_bps: 700 },
  },
  referral: {
    enabled: true,
    reward_to_referrer: { NGN: 50_000, GHS: 500 },
    reward_to_referee: { NGN: 50_000, GHS: 500 },
    qualify_on: 'first_deposit',
    min_qualifying_deposit_minor: { NGN: 100_000, GHS: 1_000 },
  },
  show_rake_on_tournament: true,
  show_fee_on_withdraw: true,
  unplayed_cashout_fee: { enabled: false },
} as const satisfies MonetizationConfig;
