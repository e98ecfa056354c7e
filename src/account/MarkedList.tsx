/*
 * Draws a heading and, under it in the same card, one icon line for every string it is given; the
 * strings double as React keys, so they must differ from one another.
 */
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import type { IconName } from '@/kit/controls/Icon';
import { IconLine } from '@/kit/controls/IconLine';
import type { Paint } from '@/kit/theme/paint';

type Props = {
  readonly title: string;
  readonly icon: IconName;
  readonly color: Paint;
  readonly lines: readonly string[];
};

/** A titled card of lines that all carry the same mark. */
export function MarkedList({ title, icon, color, lines }: Props) {
  // An empty list still draws the card, with its title alone.
  return (
    <Card>
      <AppText variant="strong" header>
        {title}
      </AppText>
      {lines.map((line) => (
        <IconLine key={line} icon={icon} iconColor={color} variant="body" color="onBackground">
          {line}
        </IconLine>
      ))}
    </Card>
  );
}
