/*
 * Renders a message as nested text runs. `renderMessageSegments` first cuts the text into mentions
 * and plain segments; each plain segment is then split into formatting runs by `chatFormat`, and
 * each run into links and other parts by `splitLinks`. Mentions skip the last two steps and are
 * drawn as they come.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { ChatRow } from '@/messaging/chatTypes';
import { chatFormat } from '@/messaging/text/chatFormat';
import { renderMessageSegments } from '@/messaging/text/mentions';
import { splitLinks } from '@/messaging/text/splitLinks';

import { openLink } from './openLink';

const SIZE = 15;

/** A message's text with its mentions, formatting and links. */
export function MessageText({ text, entities }: { readonly text: string; readonly entities?: ChatRow['entities'] }) {
  const { dark } = useAppTheme();
  return (
    <AppText size={SIZE}>
      {renderMessageSegments(text, entities).map(({ kind, value }, index) =>
        kind === 'mention' ? (
          // Cream can't be read on the light theme's bubbles.
          <AppText key={index} size={SIZE} weight="semiBold" color={dark ? 'cream' : 'accent'}>
            {value}
          </AppText>
        ) : (
          <FormattedText key={index} text={value} />
        ),
      )}
    </AppText>
  );
}

function FormattedText({ text }: { readonly text: string }) {
  // Each part keeps the run it came from: a bold run made of words, a link and more words gives
  // three parts with the same flags.
  const parts = chatFormat(text).flatMap((run) => splitLinks(run.text).map((part) => ({ run, part })));
  return parts.map(({ run, part }, index) => {
    if (part.kind === 'link') {
      const style = [run.italic && styles.italic, styles.link];
      const open = () => void openLink(part.href);
      return (
        <AppText key={index} role="link" size={SIZE} weight="medium" color="accent" style={style} onPress={open}>
          {part.value}
        </AppText>
      );
    }
    // A bare string takes its look from the enclosing text and, unlike an element in an array,
    // needs no key.
    if (!run.bold && !run.italic && !run.strike) return part.value;
    const style = [run.italic && styles.italic, run.strike && styles.strike];
    return (
      <AppText key={index} size={SIZE} weight={run.bold ? 'bold' : 'regular'} style={style}>
        {part.value}
      </AppText>
    );
  });
}

const styles = StyleSheet.create({
  italic: { fontStyle: 'italic' },
  strike: { textDecorationLine: 'line-through' },
  link: { textDecorationLine: 'underline' },
});
