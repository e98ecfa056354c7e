/** The hairline between the bars of the signed-in area and its content. */
export const SEPARATOR_COLOR = 'rgba(112, 50, 226, 0.2)';
