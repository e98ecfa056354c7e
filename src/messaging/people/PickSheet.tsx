import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button, type ButtonProps } from '@/kit/controls/Button';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';

type Props = {
  readonly title: string;
  readonly onClose: () => void;
  /** Stands before the title. */
  readonly leading?: ReactNode;
  readonly error: string | null;
  /** Stays in place above the rows. */
  readonly search?: ReactNode;
  /** Shows under the rows; for when there are none. */
  readonly note?: string | null;
  readonly button: ButtonProps;
  readonly children: ReactNode;
};

/** Keeps the sheet from jumping while a search narrows its rows, in points. */
const MIN_BODY_HEIGHT = 240;

/** A sheet in which the player ticks rows and then presses one button. */
export function PickSheet({ title, onClose, leading, error, search, note, button, children }: Props) {
  return (
    <SheetScaffold
      visible
      label={title}
      onRequestClose={onClose}
      contentContainerStyle={styles.body}
      header={
        <View style={styles.header}>
          <Row>
            {leading}
            <AppText variant="heading" header style={styles.title}>
              {title}
            </AppText>
            <IconButton icon="close" label="Close" size={36} filled onPress={onClose} />
          </Row>
          <ErrorBanner error={error} />
          {search}
        </View>
      }
      // Each step has a button of its own: on a busy phone, the second tap of a double tap still goes to the old one.
      footer={<Button key={title} {...button} style={styles.button} />}
    >
      {children}
      {note ? (
        <AppText muted center style={styles.note}>
          {note}
        </AppText>
      ) : null}
    </SheetScaffold>
  );
}

const styles = StyleSheet.create({
  header: { gap: space.md, marginBottom: space.sm },
  title: { flex: 1 },
  body: { minHeight: MIN_BODY_HEIGHT },
  note: { marginTop: space.xxl },
  button: { marginTop: space.md },
});
