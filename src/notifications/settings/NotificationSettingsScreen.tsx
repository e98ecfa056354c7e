/*
 * Shows the notification preferences as a column of sections once they have loaded, and a skeleton
 * or a retry until then. The screen holds the one useNotificationPrefs and hands its prefs and
 * update down, so that the sections draw from the same values and send their changes the same way.
 * Sounds are the exception: they have a store of their own. Turning push off locks the category
 * cards, while email, sounds, quiet hours and muted sources stay usable.
 */
import { useState } from 'react';

import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { Card, Divider } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Screen } from '@/kit/controls/Screen';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';
import { setSoundPref, useSoundPrefs } from '@/notifications/live/chime';
import { sourceOfKey, type NotificationPrefs } from '@/notifications/notificationTypes';
import { SettingsSection } from '@/notifications/SettingsSection';

import { CategoryBlock } from './CategoryBlock';
import { PushSection } from './PushSection';
import { minuteText } from './quietHours';
import { QuietHoursPickerSheet } from './QuietHoursPickerSheet';
import { NOTIFICATION_SETTINGS_CATEGORIES } from './settingsCategories';
import { SwitchRow } from './SwitchRow';
import { useNotificationPrefs, type UpdatePrefs } from './useNotificationPrefs';

/**
 * Shown as the hint of the category section while push is off, to explain why the cards under it
 * are locked.
 */
const PUSH_OFF_NOTE =
  'Turn on push notifications to enable category and per-event controls. Wallet alerts always come through.';

/**
 * The keys are the source kinds that sourceOfKey reads from a muted entry. A kind that is not
 * listed here still gets a row, under the title "Source".
 */
const SOURCE_TITLES: Readonly<Record<string, string>> = {
  conversation: 'Conversation',
  tournament_group: 'Tournament group',
  user: 'User',
  tournament: 'Tournament',
  wallet: 'Wallet',
  system: 'System',
};

/** The player's notification preferences. */
export function NotificationSettingsScreen() {
  // The prefs are tested before hasFailed, so preferences that are present stay on screen even if
  // a failure is reported. The retry shows only when there is nothing to draw.
  const { prefs, hasFailed, refresh, update, unmute } = useNotificationPrefs();
  return (
    <Screen narrow scroll header={<BackHeader title="Notifications" fallbackHref="/" />}>
      {prefs ? (
        <>
          <PushSection isOn={prefs.push_enabled} onChange={(push_enabled) => update({ push_enabled })} />
          <SettingsSection title="What you'll be notified about" hint={prefs.push_enabled ? undefined : PUSH_OFF_NOTE}>
            {NOTIFICATION_SETTINGS_CATEGORIES.map((category) => (
              <CategoryBlock key={category.key} category={category} prefs={prefs} update={update} />
            ))}
          </SettingsSection>
          <EmailSection prefs={prefs} update={update} />
          <SoundsSection />
          <QuietHoursSection prefs={prefs} update={update} />
          <MutedSection sources={prefs.muted_sources} onUnmute={unmute} />
        </>
      ) : hasFailed ? (
        <EmptyState
          icon="alert-circle-outline"
          title="Couldn't load preferences."
          actions={[{ label: 'Retry', onPress: refresh }]}
        />
      ) : (
        <Skeleton count={4} height={64} />
      )}
    </Screen>
  );
}

/**
 * Sections that change preferences take the whole prefs and the shared update, and pass update
 * only the fields they change.
 */
type SectionProps = { readonly prefs: NotificationPrefs; readonly update: UpdatePrefs };

/**
 * This switch governs marketing mail alone; the codes, receipts and alerts named in the hint have
 * no preference here.
 */
function EmailSection({ prefs, update }: SectionProps) {
  return (
    <SettingsSection
      title="Email"
      hint="We'll always email you one-time codes, payment receipts and security alerts — those keep your account working and can't be turned off."
    >
      <Card padding={0}>
        <SwitchRow
          title="Product news and offers"
          subtitle="Occasional email about new games, tournaments and promotions."
          value={prefs.email_marketing_enabled}
          onChange={(email_marketing_enabled) => update({ email_marketing_enabled })}
        />
      </Card>
    </SettingsSection>
  );
}

/**
 * Takes no props, because these two switches read and write the sound preferences of the chime
 * module. They work without update and do not depend on push_enabled.
 */
function SoundsSection() {
  const { messages, other } = useSoundPrefs();
  return (
    <SettingsSection
      title="Sounds"
      hint="Your phone's silent mode always wins, and there is no sound while you are in a game."
    >
      <Card padding={0} gap={0}>
        <SwitchRow
          title="Message sounds"
          subtitle="A soft sound when someone messages you while the app is open."
          value={messages}
          onChange={(on) => setSoundPref('messages', on)}
        />
        <Divider />
        <SwitchRow
          title="Sounds for other notifications"
          subtitle="The same sound for games starting, results and wallet updates."
          value={other}
          onChange={(on) => setSoundPref('other', on)}
        />
      </Card>
    </SettingsSection>
  );
}

/**
 * Switching quiet hours off sends only the flag and leaves the start and end alone, so the window
 * still shows its times, but its row can't be pressed until the switch is on again.
 */
function QuietHoursSection({ prefs, update }: SectionProps) {
  // Only the visibility of the sheet is kept here. The chosen times live in the preferences, and
  // the sheet is given them as its start and end.
  const [isPicking, setIsPicking] = useState(false);
  // Both ends are counts of minutes that minuteText turns into text. The zone is added in brackets
  // only when there is one.
  const { quiet_hours_start_minute: start, quiet_hours_end_minute: end, quiet_hours_timezone: zone } = prefs;
  return (
    <SettingsSection title="Quiet hours">
      <Card padding={0} gap={0}>
        <SwitchRow
          title="Pause non-critical notifications"
          subtitle="Wallet alerts always come through. Other notifications are paused inside the window you set."
          value={prefs.quiet_hours_enabled}
          onChange={(quiet_hours_enabled) => update({ quiet_hours_enabled })}
        />
        <Divider />
        <ListRow
          title="Window"
          subtitle={`${minuteText(start)} → ${minuteText(end)}${zone ? ` (${zone})` : ''}`}
          disabled={!prefs.quiet_hours_enabled}
          onPress={() => setIsPicking(true)}
        />
      </Card>
      <QuietHoursPickerSheet
        visible={isPicking}
        startMinute={start}
        endMinute={end}
        onClose={() => setIsPicking(false)}
        onConfirm={(chosen) => update({ quiet_hours_start_minute: chosen.start, quiet_hours_end_minute: chosen.end })}
      />
    </SettingsSection>
  );
}

type MutedProps = {
  readonly sources: readonly string[];
  /**
   * Takes the kind and the id apart, as sourceOfKey gives them, and not the single string that is
   * stored. Its result is ignored here.
   */
  readonly onUnmute: (kind: string, id: string) => unknown;
};

/**
 * Splits each stored string into a kind and an id, which serve as title and subtitle and go back
 * to onUnmute. The two joined are also the row's React key, so a pair must not occur twice in the
 * list. An empty list shows one explaining row. As sourceOfKey is handed straight to map, it also
 * receives the index, which matters if it is ever given a second parameter.
 */
function MutedSection({ sources, onUnmute }: MutedProps) {
  return (
    <SettingsSection title="Muted">
      <Card padding={0} gap={0}>
        {sources.length === 0 ? (
          <ListRow
            icon="volume-mute-outline"
            title={<AppText muted>You haven't muted any conversations or people yet.</AppText>}
          />
        ) : null}
        {sources.map(sourceOfKey).map(({ source_kind, source_id }) => (
          <ListRow
            key={`${source_kind}:${source_id}`}
            title={SOURCE_TITLES[source_kind] ?? 'Source'}
            subtitle={source_id}
            subtitleLines={1}
            trailing={
              <Button
                label="Unmute"
                icon="volume-high-outline"
                variant="outline"
                size="small"
                onPress={() => onUnmute(source_kind, source_id)}
              />
            }
          />
        ))}
      </Card>
    </SettingsSection>
  );
}
