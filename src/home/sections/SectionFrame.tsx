import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { ButtonProps } from '@/kit/controls/Button';
import { SectionHeader } from '@/kit/controls/SectionHeader';
import { space } from '@/kit/theme/tokens';

type HeadingProps = {
  readonly title: string;
  readonly subtitle?: string;
  readonly badge?: ReactNode;
  readonly link?: Pick<ButtonProps, 'label' | 'onPress' | 'icon' | 'accessibilityLabel'>;
};

/** On a narrower phone, the longest titles need a smaller font to stay on one line beside their badge and link. */
const NARROW = { width: 380, titleSize: 15 } as const;

/** One section of the feed. It brings its own distance to the next, so a section that draws nothing leaves no gap. */
export function SectionFrame({
  title,
  children,
  ...heading
}: Partial<HeadingProps> & { readonly children: ReactNode }) {
  return (
    <View style={styles.section}>
      {title ? <Heading title={title} {...heading} /> : null}
      {children}
    </View>
  );
}

function Heading({ link, ...texts }: HeadingProps) {
  const isNarrow = useWindowDimensions().width < NARROW.width;
  return (
    <SectionHeader
      {...texts}
      size={isNarrow ? NARROW.titleSize : undefined}
      action={link && { accessibilityLabel: `${link.label}: ${texts.title}`, ...link, style: styles.link }}
    />
  );
}

const styles = StyleSheet.create({
  section: { gap: space.sm, marginBottom: space.lg },
  link: { gap: 2, marginHorizontal: -space.sm },
});
