/*
 * Draws a line of text that can be pressed, with an optional icon before it and an optional
 * chevron after it, all in one colour.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Touchable, type TouchableProps } from '@/kit/controls/Touchable';
import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';

type Props = Pick<TouchableProps, 'onPress' | 'label' | 'role' | 'style'> & {
  readonly text: string;
  readonly icon?: IconName;
  readonly chevron?: boolean;
  readonly color?: Paint;
};

/** A link inside a card, flush with the text around it. */
export function TextLink({ text, icon, chevron, color = 'accent', style, ...touch }: Props) {
  // The role stands before the spread, so a caller can replace "link", for example with "button"
  // for an action that opens no page. The caller's style comes last in the array and so wins over
  // the link's own values.
  return (
    <Touchable role="link" {...touch} style={[styles.link, style]}>
      {icon ? <Icon name={icon} size={15} color={color} /> : null}
      <AppText variant="label" weight="semiBold" color={color} style={styles.text}>
        {text}
      </AppText>
      {chevron ? <Icon name="chevron-forward" size={14} color={color} /> : null}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: space.xs, minHeight: 24 },
  text: { flexShrink: 1 },
});
