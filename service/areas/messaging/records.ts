/** What this area keeps, as `service.world.messaging`. */
export type MessagingRecords = Record<string, never>;

export const newMessagingRecords = (): MessagingRecords => ({});
