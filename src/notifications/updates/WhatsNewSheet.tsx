/*
 * Chooses at most one sheet or dialog for the current route from what `useWhatsNew` reports. An
 * offer comes before a note: one that is not a file for this app opens a sheet with a link, and a
 * file opens `ApkUpdateModal`. A note appears when no offer can be shown at the moment. Both
 * sheets list their changes through the same component and hand the player's answer back to the
 * hook.
 */
import { usePathname } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { NATIVE_VERSION, RELEASE_PLATFORM } from '@/core/analytics/buildInfo';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';
import { openUrl } from '@/platform/openUrl';
import { isGameRoute } from '@/play/room/gameRoute';

import { ApkUpdateModal } from './ApkUpdateModal';
import { downloadPageOf } from './downloadPage';
import { isSafeToInterrupt } from './interruptRules';
import type { UpdateOffer, WhatsNewNote } from './releaseTypes';
import { UPDATE_REQUIRED, whatsNewCopy } from './updateTexts';
import { useWhatsNew } from './useWhatsNew';

/** Shows an update on offer, then the release notes that are due. Nothing interrupts a game. */
export function WhatsNewSheet() {
  const { note, offer, isApkOffered, putOff, confirmNote } = useWhatsNew();
  const path = usePathname();
  // Returns before any choice is made, so even a mandatory update waits until the game is left.
  if (isGameRoute(path)) return null;

  // Undefined marks the offer as mandatory for both components below, which then leave out the
  // button that puts it off.
  const onLater = offer?.mandatory ? undefined : putOff;
  if (offer && !isApkOffered) return <OfferSheet offer={offer} onLater={onLater} />;
  // On a route such as '/user/wallet/deposit' this condition fails and control falls through, so a
  // note can show there while the file offer waits.
  if (offer && isSafeToInterrupt(path)) return <ApkUpdateModal update={offer} onLater={onLater} />;
  return note ? <NotesSheet note={note} onConfirm={confirmNote} /> : null;
}

function OfferSheet({ offer, onLater }: { readonly offer: UpdateOffer; readonly onLater?: () => void }) {
  const page = downloadPageOf(offer);
  // The sheet's own close control calls `onLater` if there is one. For a mandatory offer it does
  // nothing, and the sheet stays open.
  return (
    <SheetScaffold
      visible
      title={`Version ${offer.version} is available`}
      onRequestClose={() => onLater?.()}
      contentContainerStyle={styles.body}
      footer={
        <View style={styles.footer}>
          {onLater ? null : (
            <AppText variant="label" color="ctaText" center style={styles.required}>
              {UPDATE_REQUIRED}
            </AppText>
          )}
          <Button label="Update now" iconAfter="arrow-forward" onPress={() => page && openUrl(page)} />
          {onLater ? <Button label="Not now" variant="text" size="medium" onPress={onLater} /> : null}
        </View>
      }
    >
      <Changes release={offer} />
    </SheetScaffold>
  );
}

/**
 * Closing the sheet by any route counts as confirming, so a note that was dismissed is treated
 * like one answered with "Got it".
 */
function NotesSheet({ note, onConfirm }: { readonly note: WhatsNewNote; readonly onConfirm: () => void }) {
  const { title, confirm } = whatsNewCopy({
    platform: RELEASE_PLATFORM,
    noteChannel: note.channel,
    noteVersion: note.version,
    nativeVersion: NATIVE_VERSION,
  });
  return (
    <SheetScaffold
      visible
      title={title}
      onRequestClose={onConfirm}
      contentContainerStyle={styles.body}
      footer={<Button label="Got it" onPress={onConfirm} style={styles.footer} />}
    >
      <Row>
        <Icon name="checkmark-circle" size={18} color="successText" />
        <AppText variant="label" color="successText">
          {confirm}
        </AppText>
      </Row>
      <Changes release={note} />
    </SheetScaffold>
  );
}

/**
 * Takes just the two fields that an offer and a note have in common, so either can be passed. The
 * items carry no id, hence the index as key. An emoji that is missing or empty is replaced by a
 * bullet, which screen readers skip.
 */
function Changes({ release }: { readonly release: Pick<WhatsNewNote, 'title' | 'items'> }) {
  return (
    <>
      <AppText variant="strong">{release.title}</AppText>
      {release.items.map(({ emoji, text }, index) => (
        <Row key={index} align="flex-start">
          <AppText aria-hidden center style={styles.bullet}>
            {emoji || '•'}
          </AppText>
          <AppText style={styles.text}>{text}</AppText>
        </Row>
      ))}
    </>
  );
}

/**
 * The minimum width of `bullet` lines the texts up whatever the emoji, and `flex: 1` lets a long
 * text wrap inside the row.
 */
const styles = StyleSheet.create({
  body: { gap: space.md, paddingHorizontal: space.xs },
  footer: { gap: space.xs, marginTop: space.xl },
  required: { marginBottom: space.sm },
  bullet: { minWidth: 24 },
  text: { flex: 1 },
});
