import type { WalletCurrency } from '../../../src/core/money/currencies';
import type { KycPlan, Submission } from './identity';
import type { DeskPlan, Ticket } from './support/tickets';

type EliteReward = { readonly amount: number; readonly currency: WalletCurrency };
type DataExport = { readonly secret: string; readonly builtAt: number; readonly text: string; isDownloaded?: boolean };

/** What this area keeps, as `service.world.account`. Maps and sets are keyed by the player's id unless they say otherwise. */
export const newAccountRecords = () => {
  const plans: { kyc: KycPlan; desk: DeskPlan } = {
    kyc: { outcome: 'approve', afterSeconds: 10 },
    desk: { answering: true, afterSeconds: 6 },
  };
  return {
    plans,
    /** The number that the last e-mailed phone code is for. */
    phonesToVerify: new Map<string, string>(),
    /** The nonce of the liveness challenge that has not been used yet. */
    challenges: new Map<string, string>(),
    submissions: new Map<string, Submission>(),
    closures: new Map<string, { readonly closesAt: number; readonly reason: string }>(),
    eliteOptIns: new Map<string, number>(),
    lastEliteRewards: new Map<string, EliteReward>(),
    sharingWins: new Set<string>(),
    exports: new Map<string, DataExport>(),
    /** What a player under review is told. */
    restrictions: new Map<string, string>(),
    /** By ticket id, oldest first. */
    tickets: new Map<string, Ticket>(),
  };
};
