import type { Href } from 'expo-router';
import type { ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, View, type LayoutChangeEvent, type StyleProp, type ViewStyle } from 'react-native';

import { AppRefreshControl } from '@/kit/data/AppRefreshControl';
import { DrawTogether } from '@/kit/data/DrawTogether';
import { LoadFailure, type ShownLoad } from '@/kit/data/LoadFailure';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useIsTurned } from '@/kit/theme/useIsTurned';

import { AboveKeyboard } from './AboveKeyboard';
import { AppTitleHeader } from './AppTitleHeader';

type Props = {
  /** Shows the title header with its back button. */
  readonly title?: string;
  /** Where back leads when there is no history. */
  readonly fallbackHref?: Href;
  /** Stands at the top in place of the title header, from edge to edge. */
  readonly header?: ReactNode;
  /** Stays in place under the header, inside the gutter: a search field, tabs. */
  readonly toolbar?: ReactNode;
  /** Scrolls the children inside the gutter. Leave it off around a `DataList`, which scrolls by itself. */
  readonly scroll?: boolean;
  /** Pull to refresh for a scrolling screen; the state of `useLoad` fits. */
  readonly refresh?: { readonly refreshing: boolean; readonly refresh: () => unknown };
  /** Covers a scrolling content until its parts have their first answers, see `DrawTogether`. */
  readonly skeleton?: ReactNode;
  /** Shows that this load has failed: in place of the content while there is none, else beneath it. */
  readonly load?: ShownLoad;
  /** Stays in place at the foot, above the keyboard, or beside the content on a turned phone: the screen's main button. */
  readonly footer?: ReactNode;
  /** Keeps a form or a long text in a centred column on a wide window. */
  readonly narrow?: boolean;
  readonly contentStyle?: StyleProp<ViewStyle>;
  readonly footerStyle?: StyleProp<ViewStyle>;
  readonly scrollRef?: Ref<ScrollView>;
  /** Reports the room that the header and the footer leave to the scrolling content. */
  readonly onScrollerLayout?: (event: LayoutChangeEvent) => void;
  readonly children?: ReactNode;
};

/** The frame of a screen: background, header, content and footer, kept clear of the keyboard. */
export function Screen({
  title,
  fallbackHref,
  header,
  toolbar,
  scroll,
  refresh,
  skeleton,
  load,
  footer,
  narrow,
  contentStyle,
  footerStyle,
  scrollRef,
  onScrollerLayout,
  children,
}: Props) {
  const { colors } = useAppTheme();
  const column = narrow && styles.narrow;
  // At the foot of a turned phone it would leave the content a slot.
  const isFooterBeside = useIsTurned() && Boolean(footer);
  const scroller = (
    <ScrollView
      ref={scrollRef}
      // A keyboard can then scroll a screen that has no control to focus.
      tabIndex={0}
      onLayout={onScrollerLayout}
      style={styles.fill}
      contentContainerStyle={[styles.content, column, contentStyle]}
      keyboardShouldPersistTaps="handled"
      refreshControl={
        refresh && <AppRefreshControl refreshing={refresh.refreshing} onRefresh={() => void refresh.refresh()} />
      }
    >
      {load ? <LoadFailure load={load} place="content" /> : null}
      {children}
    </ScrollView>
  );
  return (
    <AboveKeyboard style={[styles.fill, { backgroundColor: colors.background }]}>
      {header ??
        (title ? (
          <AppTitleHeader title={title} useBackButton fallbackHref={fallbackHref} headerStyle={styles.header} />
        ) : null)}
      {toolbar ? <View style={[styles.toolbar, column]}>{toolbar}</View> : null}
      <View style={[styles.fill, isFooterBeside && [styles.sides, column]]}>
        <View style={styles.fill}>
          {!scroll ? (
            <View style={[styles.fill, column, contentStyle]}>{children}</View>
          ) : skeleton ? (
            <DrawTogether skeleton={<View style={[styles.content, column, contentStyle]}>{skeleton}</View>}>
              {scroller}
            </DrawTogether>
          ) : (
            scroller
          )}
          {load ? <LoadFailure load={load} place="beneath" style={[styles.notice, column]} /> : null}
        </View>
        {isFooterBeside ? (
          <ScrollView
            style={styles.fill}
            contentContainerStyle={[styles.footer, styles.side, footerStyle]}
            keyboardShouldPersistTaps="handled"
          >
            {footer}
          </ScrollView>
        ) : footer ? (
          <View style={[styles.footer, column, footerStyle]}>{footer}</View>
        ) : null}
      </View>
    </AboveKeyboard>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  narrow: { alignSelf: 'center', width: '100%', maxWidth: 760 },
  header: { paddingHorizontal: space.gutter },
  toolbar: { paddingHorizontal: space.gutter, paddingTop: space.xs, gap: space.sm },
  content: {
    flexGrow: 1,
    paddingHorizontal: space.gutter,
    paddingTop: space.sm,
    paddingBottom: space.xxl,
    gap: space.md,
  },
  sides: { flexDirection: 'row' },
  side: { flexGrow: 1, justifyContent: 'flex-end' },
  notice: { marginHorizontal: space.gutter, marginVertical: space.sm },
  footer: { paddingHorizontal: space.gutter, paddingVertical: space.md, gap: space.sm },
});
