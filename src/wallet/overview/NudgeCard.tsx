import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';

type Props = {
  readonly icon: IconName;
  readonly title: string;
  readonly children: ReactNode;
  readonly actionLabel: string;
  readonly onAction: () => void;
  /** The text button that does the same as the close button. */
  readonly dismissLabel: string;
  readonly onDismiss: () => void;
};

/** A suggestion on the wallet home that the player can take or wave away. */
export function NudgeCard({ icon, title, children, actionLabel, onAction, dismissLabel, onDismiss }: Props) {
  return (
    <Card tint="primary">
      <Row gap={space.md}>
        <IconBadge icon={icon} size={36} />
        <AppText variant="strong" header style={styles.title}>
          {title}
        </AppText>
        <IconButton icon="close" label="Dismiss" size={32} iconSize={18} color="mutedText" onPress={onDismiss} />
      </Row>
      <AppText size={13} muted>
        {children}
      </AppText>
      <Row style={styles.actions}>
        <Button label={actionLabel} size="small" onPress={onAction} />
        <Button label={dismissLabel} variant="text" size="small" onPress={onDismiss} />
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({ title: { flex: 1 }, actions: { marginTop: space.xs } });
