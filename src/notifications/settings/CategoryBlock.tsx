/*
 * Draws one card of the notification settings: a switch for the category and, once opened, a
 * switch for each kind in it. What the switches show is worked out from prefs on each render, and
 * a change goes out through update; only the open state is kept here. A read-only category has no
 * "Customize" line, so its kinds can't be opened.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { Toggle } from '@/kit/controls/Toggle';
import { Touchable } from '@/kit/controls/Touchable';
import { useAction } from '@/kit/data/useAction';
import { MIN_TOUCH, space } from '@/kit/theme/tokens';
import type { NotificationPrefs } from '@/notifications/notificationTypes';

import type { SettingsCategory } from './settingsCategories';
import { SwitchRow } from './SwitchRow';
import type { UpdatePrefs } from './useNotificationPrefs';

type Props = { readonly category: SettingsCategory; readonly prefs: NotificationPrefs; readonly update: UpdatePrefs };

/** A category's switch, and under it one for each of its kinds. */
export function CategoryBlock({ category: { key, label, description, readOnly, kinds }, prefs, update }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  // A category without an entry counts as on; only a stored false turns it off.
  const isOn = prefs.category_enabled[key] !== false;
  // With push off the card is dimmed and its switches are locked. A read-only category is left as
  // it is, since its switch is disabled anyway.
  const isHeldBack = !prefs.push_enabled && !readOnly;
  // Locked kinds show as off, but kind_disabled is not touched, so the player's earlier choices
  // reappear when the lock goes.
  const areKindsLocked = !isOn || isHeldBack;

  // The change is a function of the preferences it is given, and copies the other categories into
  // the new map so that they keep their values.
  const switchCategory = useAction((on: boolean) =>
    update(({ category_enabled }) => ({ category_enabled: { ...category_enabled, [key]: on } })),
  );
  const switchKind = (kind: string, on: boolean) =>
    update(({ kind_disabled }) => {
      // Only disabled kinds have an entry. With { a: true, b: true }, switching "a" on leaves { b:
      // true }, and switching it off again adds it back.
      const others = Object.fromEntries(Object.entries(kind_disabled).filter(([name]) => name !== kind));
      return { kind_disabled: on ? others : { ...others, [kind]: true } };
    });

  return (
    <Card padding={0} gap={0} style={isHeldBack && styles.heldBack}>
      <SwitchRow
        title={label}
        subtitle={description}
        value={isOn}
        disabled={readOnly || isHeldBack || switchCategory.busy}
        onChange={switchCategory.run}
      />
      {readOnly ? null : (
        <>
          <Divider />
          <Touchable aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)}>
            <Row style={styles.line}>
              <AppText variant="label" color="accent" style={styles.label}>
                {isOpen ? 'Hide details' : 'Customize'}
              </AppText>
              <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color="accent" />
            </Row>
          </Touchable>
        </>
      )}
      {isOpen
        ? Object.entries(kinds).map(([kind, name]) => (
            <Row key={kind} style={styles.line}>
              <AppText muted={areKindsLocked} style={styles.label}>
                {name}
              </AppText>
              <Toggle
                label={name}
                value={!areKindsLocked && prefs.kind_disabled[kind] !== true}
                disabled={areKindsLocked}
                onChange={(on) => switchKind(kind, on)}
              />
            </Row>
          ))
        : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  heldBack: { opacity: 0.55 },
  line: { minHeight: MIN_TOUCH, paddingHorizontal: space.md, paddingVertical: space.sm },
  label: { flex: 1 },
});
