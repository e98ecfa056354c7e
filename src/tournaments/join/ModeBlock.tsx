import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { IconNote } from '@/kit/controls/IconNote';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { FinePrint } from '@/tournaments/prizes/FinePrint';

import type { EntryOffer } from './entryOffer';
import type { HostingChoice, JoinMode } from './useHostingChoice';

type Props = { readonly offer: EntryOffer; readonly choice: HostingChoice; readonly disabled: boolean };

type PillProps = {
  readonly icon: IconName;
  readonly title: string;
  readonly hint?: string;
  readonly selected: boolean;
  readonly disabled: boolean;
  readonly onPress: () => void;
};

/** Quick join or hosting, and for a host whether the group is public or private. */
export function ModeBlock({ offer, choice: { hosting, setMode }, disabled }: Props) {
  const mode = hosting?.mode ?? 'matchmake';
  const pill = (target: JoinMode) => ({ selected: mode === target, disabled, onPress: () => setMode(target) });
  return (
    <>
      {offer.hostOnlyNote ? (
        <IconNote icon="calendar-outline" tint="accentBlue">
          {offer.hostOnlyNote}
        </IconNote>
      ) : null}
      <Row role="radiogroup" aria-label="How to join" align="stretch">
        {offer.availability === 'host' ? null : <ModePill icon="flash" title="Quick join" {...pill('matchmake')} />}
        <ModePill icon="people" title="Host a group" {...pill(hosting?.mode ?? 'public')} />
      </Row>
      {hosting ? (
        <>
          <FinePrint>You'll be the host — start the game once 2+ players join.</FinePrint>
          <Row role="radiogroup" aria-label="Who can join" align="stretch">
            <ModePill icon="globe-outline" title="Public group" hint="Anyone can find & join" {...pill('public')} />
            <ModePill icon="lock-closed" title="Private group" hint="Invite-only via code/link" {...pill('private')} />
          </Row>
        </>
      ) : null}
    </>
  );
}

function ModePill({ icon, title, hint, ...touch }: PillProps) {
  return (
    <Card
      role="radio"
      tint={touch.selected ? 'accent' : undefined}
      padding={space.md}
      gap={2}
      style={styles.pill}
      {...touch}
    >
      <Row gap={6}>
        <Icon name={icon} size={16} color={touch.selected ? 'accent' : 'mutedText'} />
        <AppText variant="label" weight="semiBold">
          {title}
        </AppText>
      </Row>
      {hint ? (
        <AppText size={11} muted center>
          {hint}
        </AppText>
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({ pill: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
