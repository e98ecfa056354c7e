/*
 * Shows the FAQ categories with a search field above them and a way to reach support below.
 * useFaqs owns the search text, the filtered categories and the set of open questions; this screen
 * passes them to the list and its cards. Both the empty state and the footer lead to the same
 * support route.
 */
import { router } from 'expo-router';

import { SUPPORT_ROUTE } from '@/account/support/supportRoutes';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Screen } from '@/kit/controls/Screen';
import { SearchField } from '@/kit/controls/SearchField';
import { DataList } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';

import { CategoryCard } from './CategoryCard';
import { useFaqs } from './useFaqs';

/**
 * Shared by the empty state's action and the footer's button, so label and target can't drift
 * apart.
 */
const CONTACT = { label: 'Contact support', onPress: () => router.push(SUPPORT_ROUTE) } as const;

export function FaqsScreen() {
  const { faqs, categories, search, setSearch, expanded, toggle } = useFaqs();
  // Ready alone is not enough, as an error can accompany it. In that case rows, empty text and
  // footer are all withheld, so a failed load is not presented as a search without matches.
  const isShown = faqs.status === 'ready' && !faqs.error;
  return (
    <Screen
      narrow
      title="FAQs"
      fallbackHref={SUPPORT_ROUTE}
      toolbar={
        <SearchField placeholder="Search FAQs" clearLabel="Clear search" value={search} onChangeText={setSearch} />
      }
    >
      <DataList
        state={faqs}
        rows={isShown ? categories : []}
        keyOf={(category) => category._id}
        renderRow={(category) => <CategoryCard category={category} expanded={expanded} onToggle={toggle} />}
        skeleton={<Skeleton count={3} height={110} />}
        empty={isShown ? <NoMatches search={search} /> : null}
        footer={isShown ? <HelpFooter /> : null}
      />
    </Screen>
  );
}

function NoMatches({ search }: { readonly search: string }) {
  // An empty list has two causes: a search that found nothing, or no FAQs at all.
  const text = search
    ? `Nothing matched "${search.trim()}". Try a different search or contact support.`
    : 'No FAQs available yet.';
  return <EmptyState icon="search-outline" title="No matches" text={text} actions={[CONTACT]} />;
}

function HelpFooter() {
  return (
    <Card>
      <AppText variant="heading" header center>
        Still need help?
      </AppText>
      <AppText muted center>
        Open a support ticket and we'll get back to you within 24 hours.
      </AppText>
      <Button {...CONTACT} variant="outline" size="medium" icon="chatbubbles-outline" />
    </Card>
  );
}
