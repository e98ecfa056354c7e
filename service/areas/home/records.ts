/** What this area keeps, as `service.world.home`. */
export type HomeRecords = Record<string, never>;

export const newHomeRecords = (): HomeRecords => ({});
