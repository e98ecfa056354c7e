/** A browser still scrolls a box with hidden overflow, to a control that takes the focus. React Native's types lack this value. */
export const CLIP: object = { overflow: 'clip' };
