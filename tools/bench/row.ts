/** A line of the bench's table. */
export type Row = { readonly what: string; readonly value: string };

export const withAim = (value: string, aim: string, isMet: boolean) =>
  `${value} (aim: ${aim}${isMet ? '' : ', MISSED'})`;
