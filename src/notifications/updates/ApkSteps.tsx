/*
 * Turns the phase of an in-app update into a screen. `useApkUpdate` yields the phase and the
 * actions, a switch picks text and buttons for the phase's kind, and the buttons call the actions,
 * which lead to the next phase. Each phase carries what its screen needs: byte counts during a
 * download, the file's uri once it can be installed, a reason after a failure. The caller decides
 * whether the update is mandatory and hands in the `required` and `later` nodes ready made.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button, type ButtonProps } from '@/kit/controls/Button';
import { radius } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import type { ApkFailure } from './apkDownload';
import { openInstallPermission } from './apkInstall';
import type { ApkOffer } from './apkOffer';
import { megabytes } from './updateTexts';
import { useApkUpdate } from './useApkUpdate';

type Props = {
  /**
   * Already accepted by `usableOffer` in the modal, so the address, size, digest and build number
   * are well formed here.
   */
  readonly offer: ApkOffer;
  /**
   * Undefined when the offer has no web page to open; the download page button is then left out.
   */
  readonly openPage: (() => unknown) | undefined;
  /** The line that a mandatory update ends with; null for one that can be put off. */
  readonly required: ReactNode;
  /** The button that closes the dialog. */
  readonly later: ReactNode;
};

/**
 * Keyed by `ApkFailure`, so a reason added there does not compile until it has a text here. An
 * entry without `retry` gets no button that starts again, which leaves the download page as the
 * way on.
 */
const FAILURES: Readonly<Record<ApkFailure, { readonly text: string; readonly retry?: string }>> = {
  no_space: {
    text: 'There is not enough space on your phone for the update. Free up some space and try again.',
    retry: 'Try again',
  },
  network: {
    text: 'The connection dropped. Resume when you are back online — the download carries on from where it stopped.',
    retry: 'Resume',
  },
  check_failed: {
    text: 'The downloaded file did not pass our check, so we deleted it. Try again, or use the download page.',
    retry: 'Try again',
  },
  unavailable: { text: 'This phone cannot install the update from inside the app. Use the download page instead.' },
};

/** The text and the buttons of each phase of an update that the app installs itself. */
export function ApkSteps({ offer, openPage, required, later }: Props) {
  // `start` serves the first download, Resume and the retry alike. That works because
  // `downloadApk` looks for itself whether a whole file or a usable part of one is already there.
  const { phase, start, pause, cancel, install } = useApkUpdate(offer);
  const page = openPage ? <Secondary label="Use the download page" onPress={openPage} /> : null;

  // There is no default case, so a new phase kind needs its own case here.
  switch (phase.kind) {
    case 'offer':
      return (
        <>
          <AppText center>
            It downloads here in the app and installs over your current one — your account, wallet and games stay as
            they are.
          </AppText>
          <Note>
            Your phone will ask you to confirm the update. The first time, it may ask you to allow installs from
            Brevanto — tap Allow, then Update.
          </Note>
          {required}
          <Button label="Download update" onPress={start} />
          {later}
        </>
      );
    case 'downloading':
    case 'paused': {
      // Both kinds share one layout, so a pause keeps the bar and its byte counts in place and
      // swaps just the button and the label's ending.
      const isPaused = phase.kind === 'paused';
      // `required` doubles as a flag below: a mandatory update shows `later` where an optional one
      // has Cancel.
      return (
        <>
          <Progress written={phase.written} total={phase.total} isPaused={isPaused} />
          {required}
          <Button label={isPaused ? 'Resume' : 'Pause'} onPress={isPaused ? start : pause} />
          {required ? later : <Secondary label="Cancel" onPress={cancel} />}
        </>
      );
    }
    // One screen for both kinds: the button stays where it is and turns busy while the installer
    // is open.
    case 'ready':
    case 'installing':
      return (
        <>
          <AppText center>
            The update is downloaded and checked. Tap Install, then confirm on the screen Android shows.
          </AppText>
          {required}
          <Button label="Install update" busy={phase.kind === 'installing'} onPress={() => install(phase.uri)} />
        </>
      );
    // The uri is kept so that the same file can be handed over again without a new download.
    // `install` checks the file before each hand-over, so one that has gone bad ends in the failed
    // phase instead.
    case 'installer_closed':
      return (
        <>
          <AppText center>
            The installer closed before the update finished. Install again — if Android blocked it, allow installs from
            Brevanto first.
          </AppText>
          {required}
          <Button label="Install again" onPress={() => install(phase.uri)} />
          <Secondary label="Allow installs from Brevanto" onPress={openInstallPermission} />
          {page}
          {later}
        </>
      );
    case 'failed': {
      // For example, "network" gives a Resume button, while "unavailable" leaves `retry` undefined
      // and the button out.
      const { text, retry } = FAILURES[phase.reason];
      return (
        <>
          <AppText role="alert" center>
            {text}
          </AppText>
          {required}
          {retry ? <Button label={retry} onPress={start} /> : null}
          {page}
          {later}
        </>
      );
    }
  }
}

export function Secondary(button: Pick<ButtonProps, 'label' | 'onPress'>) {
  // The look comes after the spread, so a caller cannot override it.
  return <Button {...button} variant="text" size="medium" />;
}

export function Note({ children }: { readonly children: string }) {
  return (
    <AppText variant="caption" color="secondary" center>
      {children}
    </AppText>
  );
}

type ProgressProps = { readonly written: number; readonly total: number; readonly isPaused: boolean };

function Progress({ written, total, isPaused }: ProgressProps) {
  const { colors } = useAppTheme();
  // An unknown total of 0 would make the division NaN, and more bytes than announced would push
  // the bar past its track, so both are caught. With 3 MB of 8 MB, 0.375 becomes 37.5 and rounds
  // to 38, for the bar's width and for screen readers alike.
  const percent = total > 0 ? Math.round(Math.min(1, written / total) * 100) : 0;
  return (
    <>
      <View
        accessible
        role="progressbar"
        aria-label="Download"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        style={[styles.track, { backgroundColor: colors.inverseSurface }]}
      >
        <View style={[styles.fill, { width: `${percent}%`, backgroundColor: colors.accent }]} />
      </View>
      <AppText variant="label" tabular center>
        {`${megabytes(written)} of ${megabytes(total)}${isPaused ? ' · paused' : ''}`}
      </AppText>
    </>
  );
}

const styles = StyleSheet.create({
  track: { height: 8, borderRadius: radius.round, overflow: 'hidden' },
  fill: { height: '100%' },
});
