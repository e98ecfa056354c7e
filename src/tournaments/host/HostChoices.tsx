/*
 * Draws the two steps of hosting: a grid of games, then a grid of entry prices for the chosen
 * game. Both are controlled by the `host` object, which holds the selection; a press only calls
 * its toggle, and the new selection comes back through props. The second step also reports its
 * position, so that the screen can scroll to it.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { CardGrid } from '@/kit/controls/CardGrid';
import { SectionHeader } from '@/kit/controls/SectionHeader';
import { Touchable } from '@/kit/controls/Touchable';
import { radius, space } from '@/kit/theme/tokens';
import { useAppLayout } from '@/kit/theme/useAppLayout';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { TIER_LABEL } from '@/tournaments/feeTexts';
import { GameIcon } from '@/tournaments/GameIcon';

import type { HostGame } from './useHostGame';

export function GameChoice({ host }: { readonly host: HostGame }) {
  const { isWide } = useAppLayout();
  return (
    <>
      <SectionHeader title="1 · Pick a game" />
      <CardGrid columns={isWide ? 6 : 3} gap={space.sm}>
        {host.tiles.map(({ _id, name, icon_url, isToday }) => {
          // With no game chosen the right side is undefined, so no tile is selected.
          const selected = _id === host.game?._id;
          // The label says "one of today's games" because a label on the card stands in for the
          // small "Today" text inside it.
          return (
            <Card
              key={_id}
              label={isToday ? `${name}, one of today's games` : name}
              selected={selected}
              tint={selected ? 'cta' : undefined}
              onPress={() => host.toggleGame(_id)}
              padding={space.sm}
              gap={space.xs}
              style={styles.tile}
            >
              <GameIcon uri={icon_url} size={56} />
              <AppText variant="caption" weight="semiBold" color={selected ? 'ctaText' : undefined} center>
                {name}
              </AppText>
              {isToday ? (
                <AppText weight="semiBold" size={11} color="successText">
                  Today
                </AppText>
              ) : null}
            </Card>
          );
        })}
      </CardGrid>
    </>
  );
}

type EntryProps = {
  readonly host: HostGame;
  readonly gameName: string;
  /** Where the step begins within the scrolling content. */
  readonly onPlaced: (top: number) => void;
};

/**
 * Expects a chosen game, whose name goes into the heading.
 */
export function EntryChoice({ host, gameName, onPlaced }: EntryProps) {
  const { colors } = useAppTheme();
  const { isWide } = useAppLayout();
  // `layout.y` is measured from the parent, so this view has to stay a direct child of the
  // scrolling content for the position to be usable. Layout events come on mount and again when
  // the position or size changes, so `onPlaced` can run more than once.
  return (
    <View style={styles.step} onLayout={({ nativeEvent }) => onPlaced(nativeEvent.layout.y)}>
      <SectionHeader title={`2 · Pick the entry for ${gameName}`} />
      <CardGrid columns={isWide ? 6 : 3} gap={space.sm}>
        {host.options.map((option) => {
          const selected = option._id === host.entry?._id;
          const price = host.priceOf(option);
          // A free tier, a missing one and one without a label all end up undefined. The tile then
          // reads "Entry" under the price, and its label leaves the tier out: "₦100 entry" beside
          // "₦500 entry, Gold".
          const tier = option.tier === 'FREE' ? undefined : TIER_LABEL[option.tier ?? ''];
          // Undefined leaves the text in its default colour; only a selected tile needs ink that
          // reads on the filled background.
          const ink = selected ? 'onCta' : undefined;
          return (
            <Touchable
              key={option._id}
              label={tier ? `${price} entry, ${tier}` : `${price} entry`}
              selected={selected}
              onPress={() => host.toggleEntry(option._id)}
              style={[styles.entry, { backgroundColor: selected ? colors.cta : colors.cardSurface }]}
            >
              <AppText variant="strong" color={ink} tabular center>
                {price}
              </AppText>
              <AppText size={11} muted color={ink}>
                {tier ?? 'Entry'}
              </AppText>
            </Touchable>
          );
        })}
      </CardGrid>
    </View>
  );
}

/**
 * `flexGrow` lets tiles fill their grid cell, so a short name or price doesn't leave a narrow
 * tile.
 */
const styles = StyleSheet.create({
  tile: { flexGrow: 1, alignItems: 'center', paddingVertical: space.md },
  step: { gap: space.md },
  entry: {
    flexGrow: 1,
    justifyContent: 'center',
    alignItems: 'center',
    padding: space.sm,
    borderRadius: radius.control,
  },
});
