import { ActivityIndicator, StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = { readonly loading: boolean; readonly hasMore: boolean; readonly loadOlder: () => void };

/** What stands above the oldest loaded message: the spinner, the start of the conversation, or a way on. */
export function OlderMessagesFooter({ loading, hasMore, loadOlder }: Props) {
  const { colors } = useAppTheme();
  // All states are equally high: a change in the list's length would request a failed page again at once.
  if (hasMore && !loading) {
    // The list asks by itself on the way up, and not again where it already stands when that failed.
    return (
      <Touchable onPress={loadOlder} style={styles.line}>
        <AppText variant="caption" color="accent">
          Load earlier messages
        </AppText>
      </Touchable>
    );
  }
  return (
    <Row justify="center" aria-live="polite" style={styles.line}>
      {loading ? <ActivityIndicator size={14} color={colors.mutedText} aria-hidden /> : null}
      <AppText variant="caption" muted>
        {loading ? 'Loading earlier messages…' : 'Start of the conversation'}
      </AppText>
    </Row>
  );
}

const styles = StyleSheet.create({ line: { height: space.xxl, alignItems: 'center', justifyContent: 'center' } });
