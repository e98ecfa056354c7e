import { callApi } from '@/core/api/callApi';
import { filledRecord } from '@/core/api/schemas';

/** Editorial text that the service can replace without a new build. */
export type AppContentDoc<T> = { readonly body?: T };

const CONTENT_ERROR = "Couldn't load content. Try again in a moment.";

export function fetchAppContent<T>(key: string, locale?: string) {
  const schema = filledRecord<AppContentDoc<T>>();
  return callApi('GET', ['/v1/app/content', key], { query: { locale }, schema, fallback: CONTENT_ERROR });
}
