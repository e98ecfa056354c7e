/*
 * Builds the dialog for a new version that comes as a file and chooses between two ways to get it.
 * Where the app may install files and the offer passes its checks, `ApkSteps` fills the card;
 * otherwise a fixed text and a button lead to the browser. The presence of `onLater` tells an
 * optional update from a mandatory one, and the nodes derived from it serve both ways.
 */
import { WEB_ORIGIN } from '@/core/settings/settings';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { openUrl } from '@/platform/openUrl';

import { canInstallInApp, INSTALLED_BUILD } from './apkInstall';
import { usableOffer } from './apkOffer';
import { ApkSteps, Note, Secondary } from './ApkSteps';
import { downloadPageOf } from './downloadPage';
import type { UpdateOffer } from './releaseTypes';
import { UpdateCard } from './UpdateCard';
import { apkOfferLine, megabytes, UPDATE_REQUIRED } from './updateTexts';

type Props = {
  readonly update: UpdateOffer;
  /** Absent when the update is mandatory. */
  readonly onLater?: () => void;
};

/** Offers a new version as a file: installed from here where the app may, else downloaded in the browser. */
export function ApkUpdateModal({ update, onLater }: Props) {
  // Null sends the player to the browser. With build 1 installed, a well-formed offer of build 2
  // is accepted, while one of build 1 is refused as no newer.
  const offer = canInstallInApp() ? usableOffer(update.apk, INSTALLED_BUILD) : null;
  const page = downloadPageOf(update);
  const openPage = page ? () => openUrl(page) : undefined;
  // Read from the raw description, because the size is also shown when `offer` is null. A missing
  // size becomes NaN, which fails `size > 0` below and drops the size from the line.
  const size = Number(update.apk?.size_bytes);
  const required = onLater ? null : (
    <AppText variant="label" color="ctaText" center>
      {UPDATE_REQUIRED}
    </AppText>
  );
  // A mandatory update cannot be closed: its second button opens the web version and leaves the
  // dialog standing.
  const later = onLater ? (
    <Secondary label="Later" onPress={onLater} />
  ) : (
    <Secondary label="Use Brevanto in your browser for now" onPress={() => openUrl(WEB_ORIGIN)} />
  );

  return (
    <UpdateCard icon="download-outline" title="A new version of Brevanto is ready">
      <AppText variant="label" color="accent" center>
        {apkOfferLine(update.version) + (size > 0 ? ` · ${megabytes(size)}` : '')}
      </AppText>
      {offer ? (
        // The key resets the steps when a later check offers another file.
        <ApkSteps key={offer.md5} offer={offer} openPage={openPage} required={required} later={later} />
      ) : (
        <>
          <AppText center>
            This one time, the update downloads in your browser. When it finishes, open the file and tap
            <AppText weight="bold"> Update</AppText>. Your account, wallet and games stay as they are.
          </AppText>
          <AppText center>
            From the next version on, updates download and install right here in the app. No browser needed.
          </AppText>
          <Note>
            If your phone asks, allow installs from your browser for this one file. Android protects you with this step.
          </Note>
          {required}
          <Button label="Download in browser" onPress={() => openPage?.()} />
          {later}
        </>
      )}
    </UpdateCard>
  );
}
