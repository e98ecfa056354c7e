/*
 * Shows the manual check and, below it, either a note that the transfer is being watched for or a
 * small form to report it. The watcher owns both requests with their busy states, and the report's
 * error; only the typed texts and whether the form is open are kept here. Once the watch has a
 * report or is running, the note takes the form's place, and the texts are dropped with it.
 */
import { useState } from 'react';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { IconNote } from '@/kit/controls/IconNote';
import { TextField } from '@/kit/controls/TextField';
import { useAction } from '@/kit/data/useAction';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';

import { speedLine } from './depositWatch';
import type { DepositWatcher } from './useDepositWatch';

type Props = { readonly watcher: DepositWatcher; readonly medianSeconds: number | null };

/** What a player who sees no money yet can do: check now, or report the transfer. */
export function DepositHelp({ watcher: { watch, playerCheck, report }, medianSeconds }: Props) {
  // A report is tested before a running watch, so when both hold, the text about the 72 hours
  // shows.
  return (
    <>
      <Button
        label={playerCheck.busy ? 'Checking with your bank…' : 'Check for my transfer'}
        icon="refresh"
        variant="secondary"
        size="medium"
        busy={playerCheck.busy}
        onPress={playerCheck.run}
      />
      <AppText variant="caption" muted center>
        {speedLine(medianSeconds)}
      </AppText>
      {watch.hasReported || watch.watching ? (
        <IconNote icon="eye-outline" tint="accentBlue">
          {watch.hasReported
            ? "Thanks — we're watching for it for the next 72 hours and will credit it the moment it lands."
            : "We're watching for your transfer and will notify you when it lands."}
        </IconNote>
      ) : (
        <TransferReport report={report} />
      )}
    </>
  );
}

function TransferReport({ report }: Pick<DepositWatcher, 'report'>) {
  const [isOpen, setOpen] = useState(false);
  const [bank, setBank] = useState('');
  const [paidAt, setPaidAt] = useState('');
  // `paid_at` is free text, such as "10:40", and not a parsed time; either text may be sent empty.
  const { run: send } = useAction(() => report.run({ bank, paid_at: paidAt }));
  // This early return has to stay below the hooks, since React needs the same hooks in the same
  // order whether the form is open or closed.
  if (!isOpen)
    return <Button label="I've paid but I don't see it" variant="text" size="small" onPress={() => setOpen(true)} />;

  return (
    <Card gap={space.md}>
      <AppText variant="strong" header>
        Tell us about your transfer
      </AppText>
      <TextField
        accessibilityLabel="Your bank"
        placeholder="Your bank (e.g. GTBank)"
        value={bank}
        onChangeText={setBank}
      />
      <TextField
        accessibilityLabel="Roughly when"
        placeholder="Roughly when (e.g. 10:40)"
        value={paidAt}
        onChangeText={setPaidAt}
      />
      <ErrorBanner error={report.error} />
      <Button label="Watch for my transfer" size="medium" busy={report.busy} onPress={send} />
    </Card>
  );
}
