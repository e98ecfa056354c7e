/*
 * Shows the bonus explanation under a gift badge: title and intro, a card for each section, and a
 * footnote. The built-in document is handed to `useAppContent` as its default, and `readBonusInfo`
 * brings whatever comes back into one known shape. The layout therefore only has to skip a title,
 * intro or footnote that is absent or empty, and an empty list of sections simply gives no cards.
 */
import { StyleSheet, View } from 'react-native';

import { useAppContent } from '@/account/useAppContent';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Screen } from '@/kit/controls/Screen';
import { space } from '@/kit/theme/tokens';

import { BONUS_INFO_DEFAULT, readBonusInfo } from './bonusInfo';

export function BonusInfoScreen() {
  // Typed as unknown, so nothing can be read from it before `readBonusInfo` has checked it.
  const content = useAppContent<unknown>('bonus-how-it-works', BONUS_INFO_DEFAULT);
  const { title, intro, sections, footnote } = readBonusInfo(content.data);

  return (
    <Screen narrow header={<BackHeader title="Bonus & rewards" fallbackHref="/user/wallet" />} scroll>
      <View style={styles.head}>
        <IconBadge icon="gift" color="cta" size={64} round />
        {title ? (
          <AppText variant="title" header center>
            {title}
          </AppText>
        ) : null}
        {intro ? (
          <AppText muted center>
            {intro}
          </AppText>
        ) : null}
      </View>
      {sections.map(({ heading, body }, index) => (
        <Card key={index} gap={space.xs}>
          <AppText variant="strong" header>
            {heading}
          </AppText>
          <AppText muted>{body}</AppText>
        </Card>
      ))}
      {footnote ? (
        <AppText variant="caption" muted center style={styles.footnote}>
          {footnote}
        </AppText>
      ) : null}
    </Screen>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: space.sm, paddingVertical: space.sm },
  footnote: { fontStyle: 'italic', paddingHorizontal: space.sm },
});
