/*
 * Shows the alert kept in the store's `appModals` slice as a card in an `AppModal`. The store
 * alone decides whether it is visible: the button, the back button and the timer close it by
 * dispatching `hideAlert`, and nothing here keeps a visible flag of its own. `AlertCard` receives
 * the record with the derived `hasButton`, and `bodyLines` turns the record into the lines of text
 * below the title.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useContext, useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Surface } from 'react-native-paper';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { hideAlert, type AlertRecord } from '@/core/app/appModalsSlice';
import { AppModalsStoreAlertTypeEnum } from '@/core/enums';
import { empty, isObject, isString } from '@/core/text/textUtils';
import { AboveKeyboard } from '@/kit/controls/AboveKeyboard';
import { AppButton } from '@/kit/controls/AppButton';
import { AppText } from '@/kit/controls/AppText';
import { useIsInFront } from '@/kit/data/useIsInFront';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { AppModal } from './AppModal';

const AUTO_HIDE_MS = 1600;
/**
 * Added to the safe area insets above and below, so a top inset of 40 gives a padding of 64. The
 * sides get it alone.
 */
const EDGE = 24;

/** The one centred dialog that any flow raises through the store. */
export function AppAlertModal() {
  const dispatch = useAppDispatch();
  const alert = useAppSelector((state) => state.appModals.alert);
  const hide = () => dispatch(hideAlert());
  // Decides both whether the card draws its button and whether the back button may close the
  // alert.
  const hasButton = !alert.hideButton && Boolean(alert.confirmText);

  // Counted from when the player can see it.
  const hidesItself = useIsInFront() && Boolean(alert.show && alert.hideButton);
  // Leaving the front clears the timer, and coming back starts a new one at the full length: an
  // alert covered after 1000 ms still gets 1600 ms once it is visible again.
  useEffect(() => {
    if (!hidesItself) return undefined;
    const timer = setTimeout(() => dispatch(hideAlert()), AUTO_HIDE_MS);
    return () => clearTimeout(timer);
  }, [hidesItself, dispatch]);

  // Without a button the back press does nothing, so an alert that hides itself stays for its
  // whole time.
  return (
    <AppModal visible={alert.show} label={alert.title || 'Alert'} onRequestClose={() => hasButton && hide()}>
      <AlertCard alert={alert} hasButton={hasButton} hide={hide} />
    </AppModal>
  );
}

type CardProps = { readonly alert: AlertRecord; readonly hasButton: boolean; readonly hide: () => void };

/** A component of its own, so that start-up evaluates none of the library's surface, button and icons. */
function AlertCard({ alert, hasButton, hide }: CardProps) {
  const theme = useAppTheme();
  // Read from the context and not by the library's hook, which throws when there is no provider.
  // Here the insets then count as 0.
  const insets = useContext(SafeAreaInsetsContext);
  // `flexGrow` with centring keeps a short card in the middle, while a card taller than the window
  // can scroll. A theme roundness of 4 gives corners of 28, and so does 0, because `||` replaces
  // it by 4.
  return (
    <AboveKeyboard style={[styles.fill, { backgroundColor: theme.colors.backdrop }]}>
      <ScrollView
        bounces={false}
        contentContainerStyle={[
          styles.scroll,
          { paddingTop: (insets?.top ?? 0) + EDGE, paddingBottom: (insets?.bottom ?? 0) + EDGE },
        ]}
      >
        <Surface elevation={3} style={[styles.card, { borderRadius: 7 * (theme.roundness || 4) }]} aria-live="polite">
          <MaterialCommunityIcons
            aria-hidden
            name={alert.type === AppModalsStoreAlertTypeEnum.ERROR ? 'close-circle-outline' : 'check-circle-outline'}
            size={35}
            color={theme.colors.secondary}
            style={styles.icon}
          />
          {alert.title ? (
            <AppText header family="inter" weight="bold" size={18} center color="onSurface" style={alert.titleStyle}>
              {alert.title}
            </AppText>
          ) : null}
          {bodyLines(alert).map((line, index) => (
            <AppText
              key={index}
              family="inter"
              weight="medium"
              size={18}
              center
              color="onSurface"
              style={alert.messageStyle}
            >
              {line}
            </AppText>
          ))}
          {hasButton ? (
            <AppButton
              mode="contained"
              onPress={hide}
              style={styles.button}
              contentStyle={alert.confirmButtonStyle}
              labelStyle={styles.buttonLabel}
            >
              {alert.confirmText}
            </AppButton>
          ) : null}
        </Surface>
      </ScrollView>
    </AboveKeyboard>
  );
}

/**
 * Errors win over `message`, which is used only when no error value is left after the filter.
 * Values that are not strings are shown as JSON, so a list like ['Too short'] appears with its
 * brackets and quotes.
 */
function bodyLines({ errors, message }: AlertRecord): string[] {
  const lines = isObject(errors)
    ? Object.values(errors)
        .filter((value) => !empty(value))
        .map((value) => (isString(value) ? value : JSON.stringify(value)))
    : [];
  // With neither errors nor a message the list is empty, and the card has no body text.
  return lines.length > 0 || !message ? lines : [message];
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  scroll: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: EDGE },
  card: { width: '100%', maxWidth: 420, padding: 24, gap: 12 },
  icon: { alignSelf: 'center' },
  button: { alignSelf: 'flex-end', marginTop: 4 },
  buttonLabel: { fontSize: 16 },
});
