import type { FaqCategory, FaqItem } from './faqTypes';

/** A question's id is unique only within its category. */
export function questionKey(category: FaqCategory, item: FaqItem): string {
  return `${category._id}:${item._id}`;
}

/** A category whose own texts match shows whole; any other shows only its matching questions. */
export function filterFaqs(categories: readonly FaqCategory[], search: string): FaqCategory[] {
  return categories.flatMap((category) => {
    if (holds(search, category.title, category.description ?? '')) return category;
    const faq_contents = matchingItems(category, search);
    return faq_contents.length > 0 ? { ...category, faq_contents } : [];
  });
}

/** The keys of the questions that a search opens. */
export function matchingKeys(categories: readonly FaqCategory[], search: string): string[] {
  if (search.trim() === '') return [];
  return categories.flatMap((category) => matchingItems(category, search).map((item) => questionKey(category, item)));
}

function matchingItems(category: FaqCategory, search: string): FaqItem[] {
  return category.faq_contents.filter(({ question, answer }) => holds(search, question, answer));
}

function holds(search: string, ...texts: readonly string[]): boolean {
  const query = search.trim().toLowerCase();
  return texts.some((text) => text.toLowerCase().includes(query));
}
