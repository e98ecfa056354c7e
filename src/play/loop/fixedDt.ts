/** Length of one game tick in seconds. Every real-time engine advances by whole ticks. */
export const FIXED_DT = 1 / 120;
