import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/** What stands above the oldest loaded message. */
export function OlderMessagesFooter({ loading, hasMore }: { readonly loading: boolean; readonly hasMore: boolean }) {
  const { colors } = useAppTheme();
  // Both states have one height: a list whose length changed would ask again at once after a failed page.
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
