type Props = {
  readonly title?: string;
  readonly description?: string;
  readonly canonicalPath?: string;
  readonly noindex?: boolean;
};

/** Page metadata for search engines and link previews. The app renders nothing for it. */
export function PageMeta(_props: Props) {
  return null;
}
