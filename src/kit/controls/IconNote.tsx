import { inkOf, type Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { Card } from './Card';
import { type IconName } from './Icon';
import { IconLine } from './IconLine';

type Props = {
  readonly icon: IconName;
  readonly children: string;
  /** The colour of a plain note. */
  readonly color?: Paint;
  /** Puts the note in a card of this colour. */
  readonly tint?: Paint;
};

/** Small print with an icon before it, plain or in a tinted card. */
export function IconNote({ icon, children, color = 'quietText', tint }: Props) {
  const theme = useAppTheme();
  const note = (
    <IconLine icon={icon} iconColor={tint ? inkOf(theme, tint) : color} color={tint ? 'onBackground' : color}>
      {children}
    </IconLine>
  );
  return tint ? (
    <Card tint={tint} padding={space.md}>
      {note}
    </Card>
  ) : (
    note
  );
}
