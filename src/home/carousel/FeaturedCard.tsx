/*
 * Draws one slide of the carousel: a gradient panel with the texts and an optional button beside a
 * square picture. The slide's index picks the colours, so neighbouring slides differ. A press
 * hands the whole item to the function from `useFeaturedAction`, which decides where it leads. The
 * picture is left out when the item has no address or `useLostPicture` reports it lost, but its
 * box stays, so the texts keep their width.
 */
import { StyleSheet, View } from 'react-native';

import type { FeaturedCarouselItem } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { Gradient } from '@/kit/controls/Gradient';
import { Picture } from '@/kit/controls/Picture';
import { Touchable } from '@/kit/controls/Touchable';
import { useLostPicture } from '@/kit/controls/useLostPicture';
import { MIN_TOUCH, radius, space } from '@/kit/theme/tokens';

import { useFeaturedAction } from './useFeaturedAction';

/**
 * `ink` colours the button's label and so goes with `button`; the title and subtitle are
 * `onPrimary` on all the looks.
 */
const LOOKS = [
  { card: 'featuredCardPurple', button: 'featuredButtonOrange', ink: 'onCta' },
  { card: 'featuredCardAmber', button: 'featuredButtonPurple', ink: 'onPrimary' },
  { card: 'featuredCardTeal', button: 'featuredButtonOrange', ink: 'onCta' },
] as const;

export function FeaturedCard({ item, index }: { readonly item: FeaturedCarouselItem; readonly index: number }) {
  const run = useFeaturedAction();
  const { isLost, onError } = useLostPicture(item.image_url);
  // Index 3 gives 3 % 3 = 0 and starts again with purple. The fallback would only serve an index
  // such as -1, whose remainder is -1.
  const { card, button, ink } = LOOKS[index % LOOKS.length] ?? LOOKS[0];
  return (
    <Gradient colors={card} style={styles.card}>
      <View style={styles.texts}>
        <AppText
          weight="bold"
          size={20}
          color="onPrimary"
          numberOfLines={2}
          adjustsFontSizeToFit
          minimumFontScale={0.75}
        >
          {item.title}
        </AppText>
        <AppText size={13} color="onPrimary" numberOfLines={2}>
          {item.subtitle}
        </AppText>
        {item.cta_label ? (
          <Touchable onPress={() => run(item)} style={styles.action}>
            <Gradient colors={button} style={styles.button}>
              <AppText weight="semiBold" color={ink} numberOfLines={1}>
                {item.cta_label}
              </AppText>
            </Gradient>
          </Touchable>
        ) : null}
      </View>
      <View style={styles.picture}>
        {item.image_url && !isLost ? (
          <Picture source={item.image_url} transition={150} onError={onError} style={StyleSheet.absoluteFill} />
        ) : null}
      </View>
    </Gradient>
  );
}

/**
 * The card's height is fixed at 210 whatever the texts say, which relies on their two-line limits.
 * `overflow: 'hidden'` clips the picture to its rounded box.
 */
const styles = StyleSheet.create({
  card: { height: 210, borderRadius: 20, flexDirection: 'row', alignItems: 'center', gap: space.sm, padding: space.lg },
  texts: { flex: 1, gap: space.xs },
  action: { alignSelf: 'flex-start', maxWidth: '100%', marginTop: space.md },
  button: { justifyContent: 'center', minHeight: MIN_TOUCH, paddingHorizontal: space.md, borderRadius: radius.control },
  picture: { width: 130, height: 130, borderRadius: radius.card, overflow: 'hidden' },
});
