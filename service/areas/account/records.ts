/** What this area keeps, as `service.world.account`. */
export type AccountRecords = Record<string, never>;

export const newAccountRecords = (): AccountRecords => ({});
