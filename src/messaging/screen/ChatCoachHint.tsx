import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { getPreference, setPreference } from '@/core/device/preferences';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useFinePointer } from '@/messaging/kit/useFinePointer';

const DISMISSED_KEY = 'qlr_chat_longpress_hint_v1';

/** A hint about the long press, shown until the player dismisses it. With a mouse there is a button instead. */
export function ChatCoachHint() {
  const { colors } = useAppTheme();
  const hasMouse = useFinePointer();
  const [isDismissed, setDismissed] = useState(true);
  useEffect(() => void getPreference(DISMISSED_KEY).then((stored) => setDismissed(stored === '1')), []);
  if (isDismissed || hasMouse) return null;

  function dismiss() {
    setDismissed(true);
    void setPreference(DISMISSED_KEY, '1');
  }

  return (
    <Row role="alert" style={[styles.hint, { backgroundColor: colors.primarySurface }]}>
      <Icon name="hand-left-outline" size={16} color="accent" />
      <AppText variant="caption" style={styles.text}>
        Tap and hold a message to reply, react or forward.
      </AppText>
      <IconButton icon="close" label="Dismiss tip" size={36} color="mutedText" onPress={dismiss} />
    </Row>
  );
}

const styles = StyleSheet.create({
  hint: { marginTop: space.md, paddingLeft: space.md, borderRadius: radius.control },
  text: { flex: 1, paddingVertical: 6 },
});
