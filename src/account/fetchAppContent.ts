import { AppClientApi } from '@/core/api/AppClientApi';
import { takeData } from '@/core/api/takeData';
import { isObject, isString } from '@/core/text/textUtils';

/** Editorial text that the service can replace without a new build. */
export type AppContentDoc<T> = { readonly body?: T };

const CONTENT_ERROR = "Couldn't load content. Try again in a moment.";

export async function fetchAppContent<T>(key: string, locale?: string) {
  const query = locale ? `?locale=${encodeURIComponent(locale)}` : '';
  const answer = await AppClientApi.setUrl(`/v1/app/content/${encodeURIComponent(key)}${query}`).get<
    AppContentDoc<T>
  >();
  const { message, errors } = answer.data;
  const detail = isObject(errors) && isString(errors.message) ? errors.message : '';
  return takeData(answer, { message: message || detail || CONTENT_ERROR });
}
