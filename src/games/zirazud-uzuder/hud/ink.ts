/** The colours of the shooter's HUD. Its plates are dark, so they read on a desert as on a night sky. */
export const INK = {
  accent: '#FF9F43',
  danger: '#FF3B30',
  healthy: '#57E0A8',
  gold: '#FFE27A',
  text: '#FFFFFF',
  plate: 'rgba(11,13,16,0.78)',
  edge: 'rgba(255,255,255,0.2)',
} as const;

export const PLATE = { backgroundColor: INK.plate, borderColor: INK.edge, borderWidth: 1 } as const;

export const OUTLINED_TEXT = {
  color: INK.text,
  textShadowColor: 'rgba(0,0,0,0.85)',
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 4,
} as const;

export const DISABLED = { opacity: 0.45 } as const;
