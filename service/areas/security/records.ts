/** What this area keeps, as `service.world.security`. */
export type SecurityRecords = Record<string, never>;

export const newSecurityRecords = (): SecurityRecords => ({});
