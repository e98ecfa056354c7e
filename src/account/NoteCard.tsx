import type { ReactNode } from 'react';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Row } from '@/kit/controls/Row';
import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';

type Props = { readonly icon: IconName; readonly color?: Paint; readonly title: string; readonly children: ReactNode };

/** The introductory card at the top of an account screen: an icon, a heading and an explanation. */
export function NoteCard({ icon, color, title, children }: Props) {
  return (
    <Card gap={space.md}>
      <Row gap={space.md}>
        <IconBadge icon={icon} color={color} />
        <AppText variant="heading" header style={{ flex: 1 }}>
          {title}
        </AppText>
      </Row>
      {children}
    </Card>
  );
}
