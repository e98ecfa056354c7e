import type { ReportRequest } from '../../../src/messaging/safety/chatSafetyTypes';

/** What this area keeps, as `service.world.messaging`. */
export type MessagingRecords = {
  /** By player id, the players whom they have blocked. */
  readonly blocks: Map<string, Set<string>>;
  readonly reports: (ReportRequest & { readonly reporterId: string })[];
};

export const newMessagingRecords = (): MessagingRecords => ({ blocks: new Map(), reports: [] });
