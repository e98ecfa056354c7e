type Props = {
  readonly title?: string;
  readonly description?: string;
  readonly canonicalPath?: string;
  readonly noindex?: boolean;
};

/** What search engines and link previews read of a page; an app has no such readers. */
export function PageMeta(_props: Props) {
  return null;
}
