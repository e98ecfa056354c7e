import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Divider } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Pill } from '@/kit/controls/Pill';
import { Touchable } from '@/kit/controls/Touchable';
import { MIN_TOUCH, space } from '@/kit/theme/tokens';

/** `capped` says that the service stopped counting, so `total` is a lower bound. */
type Counts = { readonly total: number; readonly shown: number; readonly capped?: boolean };
type MoreProps = Counts & { readonly noun: string; readonly onPress: () => void };

function countLabel(count: number, capped = false): string {
  return capped ? `${count}+` : String(count);
}

/** Beside the title of a shortened list: how many rows there are in all. */
export function HomeCountBadge({ total, shown, capped }: Counts) {
  if (total <= shown) return null;
  const label = countLabel(total, capped);
  return (
    <View accessible role="img" aria-label={`${label} in all`}>
      <Pill label={label} />
    </View>
  );
}

/** Under a shortened list: the way to the rest. */
export function HomeMoreRow({ total, shown, capped, noun, onPress }: MoreProps) {
  if (total <= shown) return null;
  const text = capped ? `More ${noun}` : `+${total - shown} more ${noun}`;
  return (
    <>
      <Divider />
      <Touchable label={`${text}. See all`} onPress={onPress} style={styles.row}>
        <AppText variant="label" style={styles.text}>
          {text}
        </AppText>
        <AppText variant="label" weight="semiBold" color="accent">
          See all
        </AppText>
        <Icon name="chevron-forward" size={14} color="accent" />
      </Touchable>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.xs, minHeight: MIN_TOUCH, paddingHorizontal: space.md },
  text: { flex: 1 },
});
