import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { onNewSession } from '@/core/auth/sessionEpoch';
import { followedLink } from '@/core/links/followedLink';
import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { type AlertButton, type AlertRequest, subscribeAlertHost } from './Alert';
import { useDoubleTapShield } from './DoubleTapShield';
import { SheetScaffold } from './SheetScaffold';

type Tone = 'primary' | 'danger' | 'quiet';

/** Shows what `Alert.alert` asks for, one at a time in the order of the calls. */
export function AlertSheetHost() {
  const [requests, setRequests] = useState<readonly AlertRequest[]>([]);
  const answered = useRef(new Set<number>());
  useEffect(() => subscribeAlertHost((request) => setRequests((waiting) => withRequest(waiting, request))), []);
  useEffect(() => onNewSession(() => setRequests((waiting) => waiting.filter(({ isOver }) => !isOver()))), []);

  /** Closes an alert. Returns false for the second press of a double tap, so that no button acts twice. */
  function close(request: AlertRequest): boolean {
    if (answered.current.has(request.id)) return false;
    answered.current.add(request.id);
    setRequests((waiting) => waiting.filter(({ id }) => id !== request.id));
    return true;
  }

  function choose(request: AlertRequest, button: AlertButton) {
    if (close(request)) run(button);
  }

  function dismiss(request: AlertRequest) {
    if (!request.cancelable || !close(request)) return;
    run(cancelButton(request.buttons));
    request.onDismiss?.();
  }

  // A link takes the player away from the screen that asked.
  const leaveQuestions = useEffectEvent(() => requests.filter(({ asks }) => asks).forEach(dismiss));
  useEffect(() => followedLink.subscribe(() => followedLink.get() !== null && leaveQuestions()), []);

  const shown = requests[0];
  useDoubleTapShield(shown?.id);
  if (!shown) return null;

  return (
    <SheetScaffold
      visible
      title={shown.title}
      maxWidth={560}
      onRequestClose={() => dismiss(shown)}
      footer={<AlertButtons buttons={shown.buttons} onChoose={(button) => choose(shown, button)} />}
    >
      {shown.message ? (
        <AppText size={15} style={styles.message}>
          {shown.message}
        </AppText>
      ) : null}
    </SheetScaffold>
  );
}

function AlertButtons({
  buttons,
  onChoose,
}: {
  readonly buttons: readonly AlertButton[];
  readonly onChoose: (button: AlertButton) => void;
}) {
  const cancel = cancelButton(buttons);
  const others = buttons.filter((button) => button !== cancel);
  const stacked = buttons.length > 2;
  const ordered = cancel ? (stacked ? [...others, cancel] : [cancel, ...others]) : others;

  function tone(button: AlertButton): Tone {
    // In a column, only the last button above the cancel button is highlighted.
    if (button === cancel || (stacked && button !== others.at(-1))) return 'quiet';
    return button.style === 'destructive' ? 'danger' : 'primary';
  }

  return (
    <View style={[styles.buttons, !stacked && styles.row]}>
      {ordered.map((button, index) => (
        <ToneButton
          key={index}
          label={button.text || 'OK'}
          tone={tone(button)}
          stretch={!stacked}
          onPress={() => onChoose(button)}
        />
      ))}
    </View>
  );
}

function ToneButton({
  label,
  tone,
  stretch,
  onPress,
}: {
  readonly label: string;
  readonly tone: Tone;
  readonly stretch: boolean;
  readonly onPress: () => void;
}) {
  const { colors } = useAppTheme();
  const look = {
    primary: { fill: colors.cta, label: colors.onCta, border: colors.cta },
    danger: { fill: colors.error, label: colors.onError, border: colors.error },
    quiet: { fill: 'transparent', label: colors.onBackground, border: colors.cardBorder },
  }[tone];

  return (
    <Touchable
      onPress={onPress}
      style={[styles.button, stretch && styles.stretch, { backgroundColor: look.fill, borderColor: look.border }]}
    >
      <AppText numberOfLines={2} variant="strong" center color={look.label}>
        {label}
      </AppText>
    </Touchable>
  );
}

function cancelButton(buttons: readonly AlertButton[]): AlertButton | undefined {
  return buttons.find(({ style }) => style === 'cancel') ?? (buttons.length > 1 ? buttons[0] : undefined);
}

/** On a busy phone, both taps of a double tap ask before the first question shows. */
function withRequest(waiting: readonly AlertRequest[], request: AlertRequest): readonly AlertRequest[] {
  const { title, message } = request;
  const isAsked = waiting.some((other) => other.asks && other.title === title && other.message === message);
  return isAsked ? waiting : [...waiting, request];
}

/** Runs a button's handler and swallows its error, which must not break the next alert. */
function run(button: AlertButton | undefined) {
  try {
    button?.onPress?.();
  } catch {}
}

const styles = StyleSheet.create({
  message: { marginLeft: 4, marginBottom: 12, opacity: 0.85 },
  buttons: { marginTop: 8, gap: 10 },
  row: { flexDirection: 'row' },
  button: {
    minHeight: 48,
    borderRadius: 14,
    borderWidth: 1,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
  stretch: { flex: 1 },
});
