import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Touchable, type TouchableProps } from '@/kit/controls/Touchable';
import { MIN_TOUCH, space } from '@/kit/theme/tokens';

type Props = Pick<TouchableProps, 'onPress' | 'disabled'> & { readonly label: string; readonly icon?: IconName };

/** A link in the join sheet that leads to another screen. */
export function LinkRow({ icon, label, ...touch }: Props) {
  return (
    <Touchable role="link" label={label} style={styles.link} {...touch}>
      {icon ? <Icon name={icon} size={18} color="accent" /> : null}
      <AppText variant="label" weight="semiBold" color="accent" style={styles.label}>
        {label}
      </AppText>
      <Icon name="chevron-forward" size={16} color="accent" />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: MIN_TOUCH,
    paddingHorizontal: space.xs,
  },
  label: { flex: 1 },
});
