import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';

import { openChatRules } from './chatRules';

/** The notice above the composer while the player is muted or the chat is locked. */
export function ChatSafetyBanner({ message }: { readonly message: string | null }) {
  if (!message) return null;
  return (
    <Card tint="cta" padding={space.md}>
      <Row role="alert" align="flex-start">
        <Icon name="shield-outline" size={18} color="ctaText" />
        <View style={styles.texts}>
          <AppText variant="label">{message}</AppText>
          <Touchable role="link" onPress={openChatRules}>
            <AppText variant="label" weight="semiBold" color="accent">
              Read the chat rules
            </AppText>
          </Touchable>
        </View>
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1, alignItems: 'flex-start', gap: space.xs } });
