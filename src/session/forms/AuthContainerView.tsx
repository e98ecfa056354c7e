/*
 * Lays out the signed-out screens as one scrolling column on a gradient, kept above the keyboard.
 * It hands two functions down through contexts: one lets a screen ask for centred content, the
 * other scrolls a given view into sight. The frame can stay mounted while the route changes, so it
 * resets the scroll position itself.
 */
import { usePathname } from 'expo-router';
import { useContext, useEffect, useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { AboveKeyboard } from '@/kit/controls/AboveKeyboard';
import { InstallAppBanner } from '@/kit/web/InstallAppBanner';

import { AuthGradientBackground } from './AuthGradientBackground';
import { AuthCentringContext } from './useAuthCentring';
import { ScrollIntoViewContext } from './useScrollIntoView';

type Props = { readonly children: ReactNode };

const EDGE = 24;
/** Space kept above a field that is scrolled into view, so that its label shows. */
const LABEL_ROOM = 48;

/** The frame around every signed-out screen. Nested inside another one, it renders only its children. */
export function AuthContainerView({ children }: Props) {
  // The context has a value only below a `Frame`, so it doubles as the sign that one is already
  // there. The check sits outside `Frame` so that a nested container creates no state or effects.
  const isFramed = useContext(AuthCentringContext) !== null;
  return isFramed ? children : <Frame>{children}</Frame>;
}

function Frame({ children }: Props) {
  const [centred, setCentred] = useState(false);
  // Reading the context directly gives null without a provider, and the bottom inset then counts
  // as 0. With an inset of 34 the bottom padding is 24 + 34 = 58.
  const insets = useContext(SafeAreaInsetsContext);
  const scroll = useRef<ScrollView>(null);
  // Positions are measured against this view. It is marked `collapsable={false}` because Android
  // may otherwise drop a view that only does layout.
  const column = useRef<View>(null);
  const pathname = usePathname();
  // Starts as the current path, so the first render does not scroll.
  const shown = useRef(pathname);
  useEffect(() => {
    // The frame stays mounted between screens, so scroll each new screen to its top.
    if (shown.current !== pathname) scroll.current?.scrollTo({ y: 0, animated: false });
    shown.current = pathname;
  }, [pathname]);

  // `top` is relative to the column, which starts `EDGE` below the top of the content. For a `top`
  // of 200 the scroll goes to 24 + 200 - 48 = 176, which leaves the field 48 below the upper edge.
  function scrollIntoView(view: View | null) {
    if (!column.current) return;
    view?.measureLayout(column.current, (_, top) => scroll.current?.scrollTo({ y: EDGE + top - LABEL_ROOM }));
  }

  return (
    <AuthCentringContext value={setCentred}>
      <AuthGradientBackground>
        <AboveKeyboard style={styles.fill}>
          <ScrollView
            ref={scroll}
            style={styles.fill}
            contentContainerStyle={[
              styles.content,
              { paddingBottom: EDGE + (insets?.bottom ?? 0), justifyContent: centred ? 'center' : 'flex-start' },
            ]}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
          >
            <View ref={column} collapsable={false} style={styles.column}>
              <ScrollIntoViewContext value={scrollIntoView}>{children}</ScrollIntoViewContext>
              <InstallAppBanner />
            </View>
          </ScrollView>
        </AboveKeyboard>
      </AuthGradientBackground>
    </AuthCentringContext>
  );
}

/**
 * `flexGrow` stretches short content to the full height, without which centring would have no
 * effect; longer content still grows and scrolls.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1, alignItems: 'center', paddingTop: EDGE },
  column: { width: '100%', maxWidth: 480, paddingHorizontal: 20 },
});
