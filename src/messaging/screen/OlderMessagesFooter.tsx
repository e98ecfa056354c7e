import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/** The spinner or start-of-conversation note above the oldest loaded message. */
export function OlderMessagesFooter({ loading, hasMore }: { readonly loading: boolean; readonly hasMore: boolean }) {
  const { colors } = useAppTheme();
  // Both states are equally high: a change in the list's length would request a failed page again at once.
  if (hasMore && !loading) return <View style={styles.line} />;
  return (
    <Row justify="center" aria-live="polite" style={styles.line}>
      {loading ? <ActivityIndicator size={14} color={colors.mutedText} aria-hidden /> : null}
      <AppText variant="caption" muted>
        {loading ? 'Loading earlier messages…' : 'Start of the conversation'}
      </AppText>
    </Row>
  );
}

const styles = StyleSheet.create({ line: { height: space.xxl } });
