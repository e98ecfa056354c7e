import { AppText, type AppTextProps } from '@/kit/controls/AppText';

const GIVES_WAY = { flexShrink: 1, minWidth: 0 } as const;

/** A player's name. A long one shrinks, so it never pushes its neighbours out of the row. */
export function PlayerName({ style, ...text }: AppTextProps) {
  return <AppText {...text} style={[GIVES_WAY, style]} />;
}
