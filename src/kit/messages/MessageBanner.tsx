/*
 * Shows a message in a coloured box with optional buttons, foldable text, technical details and a
 * cross. The message is first made readable, then its length decides whether it is folded and,
 * together with the buttons' labels, whether these stand beside the text or below it. What the
 * user has dismissed or unfolded is kept here and lasts until `message` changes.
 */
import { useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { Touchable } from '@/kit/controls/Touchable';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type BannerTone = 'error' | 'success' | 'info';

type BannerAction = {
  /** Unique within the banner. */
  readonly label: string;
  readonly onPress: () => void;
  /**
   * Gives the button the tone's border colour, a larger size and a larger label.
   */
  readonly primary?: boolean;
  readonly disabled?: boolean;
};

type Props = {
  readonly message?: string | null;
  readonly tone?: BannerTone;
  /**
   * Adds a primary button in front of `actions`.
   */
  readonly onRetry?: () => void;
  /**
   * Must differ from every label in `actions`, since labels serve as React keys.
   */
  readonly retryLabel?: string;
  readonly actions?: readonly BannerAction[];
  /** Technical text, folded away at first. */
  readonly details?: string;
  /**
   * When false, the banner stays until the caller clears `message`.
   */
  readonly dismissible?: boolean;
  /** Shown when `message` is set but can't be read. */
  readonly fallbackMessage?: string;
  readonly style?: StyleProp<ViewStyle>;
};

/**
 * The values are names of theme colours, looked up in `colors` on rendering, so they follow the
 * theme. `as const` keeps them as literal types for that lookup, and `satisfies` demands an entry
 * for every tone.
 */
const TONES = {
  error: { background: 'errorBannerBackground', border: 'errorBannerBorder', accent: 'danger', icon: 'alert-circle' },
  success: {
    background: 'successBannerBackground',
    border: 'successBannerBorder',
    accent: 'success',
    icon: 'checkmark-circle',
  },
  info: {
    background: 'infoBannerBackground',
    border: 'infoBannerBorder',
    accent: 'accentBlue',
    icon: 'information-circle',
  },
} as const satisfies Record<BannerTone, Record<string, string>>;

/**
 * A text of 220 characters is shown whole. One of 221 is cut to 220, loses trailing spaces and
 * gets an ellipsis.
 */
const MAX_FOLDED_LENGTH = 220;
/** Text and buttons longer than this, counted in letters, don't fit side by side. */
const MAX_ROW_LENGTH = 60;

export function MessageBanner({
  message,
  tone = 'error',
  onRetry,
  retryLabel = 'Retry',
  actions = [],
  details,
  dismissible = true,
  fallbackMessage,
  style,
}: Props) {
  const { colors } = useAppTheme();
  const [seen, setSeen] = useState(message);
  const [dismissed, setDismissed] = useState(false);
  const [expanded, setExpanded] = useState(false);
  const [detailsOpen, setDetailsOpen] = useState(false);
  // Resets during render, not in an effect, so a new message never appears for a frame with the
  // old one's state. `setSeen` is what ends the repeated render. The same text passed again
  // doesn't bring back a dismissed banner, unless `message` had another value, such as null, in
  // between.
  if (message !== seen) {
    setSeen(message);
    setDismissed(false);
    setExpanded(false);
    setDetailsOpen(false);
  }
  // Has to stay below the hooks, which must run in the same order on every render.
  if (!message || dismissed) return null;

  const { background, border, accent, icon } = TONES[tone];
  // A message of spaces only gets past the check above, is trimmed to nothing here and so shows
  // the fallback. An empty `fallbackMessage` is skipped likewise.
  const text = readable(message) || fallbackMessage || "Something didn't load. Pull down or tap retry.";
  const foldable = text.length > MAX_FOLDED_LENGTH;
  const buttons = onRetry ? [{ label: retryLabel, onPress: onRetry, primary: true }, ...actions] : actions;
  // Without buttons there is nothing to stack, however long the text is.
  const stacked = buttons.length > 0 && rowLength(text, buttons) > MAX_ROW_LENGTH;
  // Content of several lines aligns the icon and the cross with the top instead of the middle.
  const tall = stacked || foldable || Boolean(details);
  // Built once and placed in one of two spots: inside the text column when stacked, otherwise
  // beside it. With no buttons it is `false`, which React renders as nothing.
  const actionRow = buttons.length > 0 && (
    <View style={[styles.actions, stacked && styles.stacked]}>
      {buttons.map((action) => (
        <ActionButton key={action.label} action={action} primaryColor={colors[border]} />
      ))}
    </View>
  );

  // Only the error tone has the alert role. The caller's `style` comes last and so overrides the
  // banner's own.
  return (
    <View
      aria-live="polite"
      accessibilityRole={tone === 'error' ? 'alert' : undefined}
      style={[
        styles.banner,
        tall && styles.tall,
        { backgroundColor: colors[background], borderColor: colors[border] },
        style,
      ]}
    >
      <Icon name={icon} size={18} color={colors[accent]} />
      <View style={styles.column}>
        <AppText weight="medium" size={12}>
          {foldable && !expanded ? `${text.slice(0, MAX_FOLDED_LENGTH).trimEnd()}…` : text}
        </AppText>
        {foldable ? (
          <BannerLink label={expanded ? 'Show less' : 'Show more'} onPress={() => setExpanded(!expanded)} />
        ) : null}
        {details ? (
          <BannerLink
            label={detailsOpen ? 'Hide details' : 'Details'}
            spoken={detailsOpen ? 'Hide technical details' : 'Show technical details'}
            onPress={() => setDetailsOpen(!detailsOpen)}
          />
        ) : null}
        {details && detailsOpen ? (
          <AppText selectable weight="medium" size={12}>
            {details}
          </AppText>
        ) : null}
        {stacked ? actionRow : null}
      </View>
      {stacked ? null : actionRow}
      {dismissible ? (
        <Touchable label="Dismiss" onPress={() => setDismissed(true)} style={styles.cross}>
          <Icon name="close" size={16} color={colors.onBackground} />
        </Touchable>
      ) : null}
    </View>
  );
}

/**
 * The styles for `primary` follow the basic ones and override them: a minimum height of 44 instead
 * of 36, and a label size of 14 instead of 12.
 */
function ActionButton({
  action: { label, onPress, primary, disabled },
  primaryColor,
}: {
  readonly action: BannerAction;
  readonly primaryColor: string;
}) {
  const { colors } = useAppTheme();
  return (
    <Touchable
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.action,
        { backgroundColor: primary ? primaryColor : colors.errorBannerActionBg },
        primary && styles.primary,
      ]}
    >
      <AppText weight="semiBold" size={12} style={primary && styles.primaryLabel}>
        {label}
      </AppText>
    </Touchable>
  );
}

function BannerLink({
  label,
  spoken,
  onPress,
}: {
  readonly label: string;
  /**
   * Passed on as the touchable's label where the visible text is too brief, as with "Details".
   */
  readonly spoken?: string;
  readonly onPress: () => void;
}) {
  return (
    <Touchable label={spoken} onPress={onPress} style={styles.linkArea}>
      <AppText weight="semiBold" size={11} style={styles.link}>
        {label}
      </AppText>
    </Touchable>
  );
}

/** The trimmed message, or empty when a failure's `message` is not a string. */
function readable(message: unknown): string {
  return typeof message === 'string' ? message.trim() : '';
}

/**
 * Estimates the width of text and buttons in letters, adding 8 for a primary button and 5 for any
 * other. With just "Retry" that is 13 more than the text, so a text of 47 letters makes exactly 60
 * and stays in one row, while 48 makes 61 and stacks.
 */
function rowLength(text: string, buttons: readonly BannerAction[]): number {
  return buttons.reduce((sum, { label, primary }) => sum + label.length + (primary ? 8 : 5), text.length);
}

/**
 * The cross enlarges its touch area in the same way as the links: its padding of 14 is cancelled
 * by the margin on three sides, and 6 remain on the left as distance from its neighbour.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: 1,
  },
  tall: { alignItems: 'flex-start' },
  column: { flex: 1, minWidth: 140 },
  // Padding with a negative margin enlarges the touch area without taking up space.
  linkArea: { alignSelf: 'flex-start', paddingVertical: 14, marginVertical: -10, paddingRight: 14 },
  link: { opacity: 0.75, textDecorationLine: 'underline' },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  stacked: { flexWrap: 'wrap', marginTop: 10 },
  action: { minHeight: 36, borderRadius: 10, paddingHorizontal: 12, alignItems: 'center', justifyContent: 'center' },
  primary: { minHeight: 44, paddingHorizontal: 14 },
  primaryLabel: { fontSize: 14 },
  cross: { padding: 14, margin: -14, marginLeft: -8 },
});
