import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { RadioMark } from '@/kit/controls/RadioMark';
import { Row } from '@/kit/controls/Row';
import { TextField } from '@/kit/controls/TextField';
import { useAction } from '@/kit/data/useAction';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';

import { reportChatTarget } from './chatSafetyApi';
import { MAX_REPORT_NOTE, type ReportReason, type ReportTarget } from './chatSafetyTypes';
import { useChatSafety } from './useChatSafety';

type Props = { readonly target: ReportTarget | null; readonly onClose: () => void };

/** Reports a player or a message, and then offers to block the player. */
export function ReportSheet({ target, onClose }: Props) {
  return target && <ReportForm key={`${target.type}:${target.id}`} target={target} onClose={onClose} />;
}

function ReportForm({ target, onClose }: Props & { readonly target: ReportTarget }) {
  const safety = useChatSafety();
  const [reason, setReason] = useState('');
  const [note, setNote] = useState('');
  const [thanks, setThanks] = useState<string | null>(null);
  const name = target.authorName || 'this player';

  const report = useAction(
    async () => {
      const body = { target_type: target.type, target_id: target.id, reason, note: note.trim() || undefined };
      const { message } = await reportChatTarget(body, safety.token);
      setThanks(message || 'Thanks — our team will review this.');
    },
    {
      // No request tells which reports have arrived.
      unconfirmed: "We couldn't confirm that your report arrived. You can send it again.",
    },
  );
  const block = useAction(() => safety.block(target.authorId), {
    recheck: () => safety.confirmBlock(target.authorId, true),
  });
  const error = report.error ?? block.error;

  return (
    <SheetScaffold
      visible
      title={target.type === 'user' ? `Report ${name}` : 'Report this message'}
      onRequestClose={onClose}
      contentContainerStyle={styles.content}
      footer={
        <View style={[styles.list, styles.footer]}>
          {error ? (
            <AppText role="alert" variant="label" color="errorText">
              {error}
            </AppText>
          ) : null}
          {thanks ? (
            <Button label="Done" onPress={onClose} />
          ) : (
            <Button label="Send report" disabled={!reason || report.busy} busy={report.busy} onPress={report.run} />
          )}
        </View>
      }
    >
      {thanks ? (
        <>
          <Row>
            <Icon name="checkmark-circle" size={24} color="successText" />
            <AppText variant="strong" style={styles.fill}>
              {thanks}
            </AppText>
          </Row>
          {safety.isBlocked(target.authorId) ? (
            <AppText muted>
              {`You have blocked ${name}. They can no longer message you, and you will not see their messages.`}
            </AppText>
          ) : (
            <>
              <AppText muted>
                {`A report takes time to review. Blocking works now: ${name} will not be able to message you, and their messages will be hidden from you.`}
              </AppText>
              <Button label={`Block ${name}`} variant="dangerOutline" busy={block.busy} onPress={block.run} />
            </>
          )}
        </>
      ) : (
        <>
          <AppText muted>
            {`Tell us what is wrong. A person on our team reads every report. ${name} is not told who reported them.`}
          </AppText>
          <Reasons reasons={safety.reportReasons} chosen={reason} onChoose={setReason} />
          <TextField
            multiline
            accessibilityLabel="More details for our team"
            placeholder="Anything else we should know? (optional)"
            maxLength={MAX_REPORT_NOTE}
            value={note}
            onChangeText={setNote}
          />
        </>
      )}
    </SheetScaffold>
  );
}

type ReasonsProps = {
  readonly reasons: readonly ReportReason[];
  readonly chosen: string;
  readonly onChoose: (key: string) => void;
};

function Reasons({ reasons, chosen, onChoose }: ReasonsProps) {
  return (
    <View role="radiogroup" aria-label="Reason" style={styles.list}>
      {reasons.map(({ key, label }) => (
        <Card
          key={key}
          role="radio"
          label={label}
          selected={key === chosen}
          padding={space.md}
          onPress={() => onChoose(key)}
        >
          <Row>
            <RadioMark selected={key === chosen} />
            <AppText style={styles.fill}>{label}</AppText>
          </Row>
        </Card>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: space.md },
  footer: { paddingTop: space.md },
  list: { gap: space.sm },
  fill: { flex: 1 },
});
