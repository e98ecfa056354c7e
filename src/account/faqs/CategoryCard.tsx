/*
 * Draws one FAQ category as a card with a heading row and a list of questions that fold open. The
 * card holds no state of its own: it looks up each question in the expanded set and reports
 * presses through onToggle, so the owner decides what is open. That lets a search open questions
 * from outside.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';

import { questionKey } from './faqSearch';
import type { FaqCategory } from './faqTypes';

type Props = {
  readonly category: FaqCategory;
  /**
   * Holds keys made by questionKey, not bare question ids, which may repeat between categories.
   */
  readonly expanded: ReadonlySet<string>;
  /**
   * Receives the same kind of key; the owner must pass a new set for the change to show.
   */
  readonly onToggle: (key: string) => void;
};

/**
 * Looked up by the exact title, so a category that is renamed or new gets the help icon instead.
 */
const FAQ_CATEGORY_ICONS = new Map<string, IconName>([
  ['Getting Started', 'rocket-outline'],
  ['Tournaments & Play', 'trophy-outline'],
  ['Wallet & Currency', 'wallet-outline'],
  ['Deposits', 'arrow-down-circle-outline'],
  ['Withdrawals & Payouts', 'arrow-up-circle-outline'],
  ['Security & Account', 'shield-checkmark-outline'],
  ['Trouble & Support', 'help-buoy-outline'],
]);

export function CategoryCard({ category, expanded, onToggle }: Props) {
  return (
    <Card padding={0} gap={0}>
      <ListRow
        icon={FAQ_CATEGORY_ICONS.get(category.title) ?? 'help-circle-outline'}
        title={
          <AppText variant="strong" header>
            {category.title}
          </AppText>
        }
        subtitle={category.description}
      />
      {category.faq_contents.length === 0 ? (
        <AppText muted style={styles.answer}>
          No questions yet.
        </AppText>
      ) : null}
      {category.faq_contents.map((item) => {
        // One key serves as React key, lookup and toggle argument. Category c1 with question q2
        // gives "c1:q2".
        const key = questionKey(category, item);
        const isOpen = expanded.has(key);
        // The label spells out the open state in words as well, since the chevron shows it only to
        // the eye.
        return (
          <View key={key}>
            <Divider />
            <Touchable
              label={`${item.question}, ${isOpen ? 'expanded' : 'collapsed'}`}
              aria-expanded={isOpen}
              onPress={() => onToggle(key)}
              style={styles.question}
            >
              <AppText weight="medium" style={styles.fill}>
                {item.question}
              </AppText>
              <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color="mutedText" />
            </Touchable>
            {isOpen ? (
              <AppText muted style={styles.answer}>
                {item.answer}
              </AppText>
            ) : null}
          </View>
        );
      })}
    </Card>
  );
}

/**
 * The answer has no top padding because the question row above it already brings its own.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  question: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 48, padding: space.md },
  answer: { paddingHorizontal: space.md, paddingBottom: space.md },
});
