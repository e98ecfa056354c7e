/*
 * Takes the player through identity verification, or tells them that it is done.
 * `VerifyIdentityScreen` loads the status and chooses the view: an approved player sees a note,
 * and any other state leads to the form. `IdentityForm` draws what `useKycForm` returns and passes
 * edits back to that hook, so no field state lives here. The load is handed down whole, which lets
 * the form show its error with a retry above the fields.
 */
import { router } from 'expo-router';
import { View } from 'react-native';

import { ACCOUNT_ROUTE, EDIT_PROFILE_ROUTE } from '@/account/accountRoutes';
import { NoteCard } from '@/account/NoteCard';
import { messageOr } from '@/core/api/messageOf';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { SectionHeader } from '@/kit/controls/SectionHeader';
import { TextField } from '@/kit/controls/TextField';
import { type Load, useLoad } from '@/kit/data/useLoad';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { MessageBanner } from '@/kit/messages/MessageBanner';
import { space } from '@/kit/theme/tokens';

import { ImageSlot } from './ImageSlot';
import { getKycStatus } from './kycApi';
import { ID_TYPE_LABELS, isUnderReview } from './kycForm';
import type { KycState } from './kycTypes';
import { useKycForm } from './useKycForm';

/**
 * Shared by both views, so title, way back and spacing stay the same when the status turns to
 * approved.
 */
const FRAME = { title: 'Verify identity', fallbackHref: ACCOUNT_ROUTE, scroll: true, contentStyle: { gap: space.lg } };

export function VerifyIdentityScreen() {
  // Reload on focus too: the review's notification leads back to this screen, which may still be mounted.
  const load = useLoad(getKycStatus, [], {
    fallback: messageOr('Failed to load status.'),
    onFocus: true,
  });
  const { data: state } = load;
  // Also taken while `state` is undefined, so the form appears without waiting for the status and
  // stays usable if the load fails. Below this line TypeScript knows that `state` exists.
  if (state?.kyc_status !== 'APPROVED') return <IdentityForm load={load} />;
  // The review time is cut to its first ten characters, which in an ISO timestamp are the date:
  // "1995-04-12T09:30:00Z" gives "1995-04-12".
  return (
    <Screen narrow {...FRAME}>
      <NoteCard icon="shield-checkmark" color="success" title="You're verified">
        <AppText muted>
          {`Your identity was confirmed on ${state.kyc_reviewed_at?.slice(0, 10) ?? ''}. You can withdraw without the unverified-tier cap.`}
        </AppText>
      </NoteCard>
    </Screen>
  );
}

/**
 * The legal name can't be edited here: it comes from the profile, and the link to change it there
 * is hidden once the name is locked. Date and country are controlled fields whose handlers reshape
 * the text before it returns as `value`, so the player sees the corrected form while typing.
 */
function IdentityForm({ load: { data: state, error, retry } }: { readonly load: Load<KycState> }) {
  // `state` may be undefined at first and change with a later reload. The hook compares it with a
  // fresh status to tell whether a submission went in.
  const form = useKycForm(state);
  // Holds the reason when there is one to show, and otherwise something falsy. A "REJECTED" status
  // without a reason shows no banner, and neither does an old reason beside a "PENDING" status.
  const rejection = state?.kyc_status === 'REJECTED' && state.kyc_rejected_reason;
  // The submit button isn't disabled for missing fields. A press runs the checks, and the first
  // message appears in the banner above the button, in the footer with it.
  return (
    <Screen
      narrow
      {...FRAME}
      footer={
        <>
          <MessageBanner message={form.error} dismissible={false} />
          <Button label="Submit for review" busy={form.submitting} onPress={form.submit} />
        </>
      }
    >
      <AppText muted>
        Required to lift the unverified withdrawal limit. We'll review your documents within 24 hours; you'll get a
        notification when it's done.
      </AppText>
      <ErrorBanner error={error} onRetry={() => void retry()} dismissible={false} />
      {state && isUnderReview(state) ? (
        <MessageBanner
          tone="info"
          message="You have a submission pending review. Submitting again replaces it."
          dismissible={false}
        />
      ) : null}
      {rejection ? <MessageBanner message={`Previous submission rejected: ${rejection}`} dismissible={false} /> : null}

      <SectionHeader title="Your details" />
      <View>
        <TextField
          label="Legal name — must match your ID"
          editable={false}
          value={form.legalName || 'Add your name in Profile first'}
        />
        {form.isNameLocked ? null : (
          <Button
            label="Different from your ID? Edit it in Profile"
            variant="text"
            size="small"
            onPress={() => router.push(EDIT_PROFILE_ROUTE)}
            style={{ alignSelf: 'flex-start', paddingHorizontal: 0 }}
          />
        )}
      </View>
      <TextField
        label="Date of birth (YYYY-MM-DD)"
        placeholder="1995-04-12"
        keyboardType="number-pad"
        maxLength={10}
        autoCorrect={false}
        value={form.dateOfBirth}
        onChangeText={form.typeDate}
      />
      <TextField
        label="Document country (ISO-2)"
        placeholder="NG"
        autoCapitalize="characters"
        autoCorrect={false}
        value={form.country}
        onChangeText={form.typeCountry}
      />
      <View style={{ gap: space.sm }}>
        <AppText variant="label">Document type</AppText>
        <ChipRow
          label="Document type"
          layout="wrap"
          options={form.offeredTypes.map((key) => ({ key, label: ID_TYPE_LABELS[key] }))}
          value={form.idType}
          onChange={form.chooseType}
        />
      </View>
      <TextField
        label="Document / ID number (optional)"
        placeholder="e.g. NIN or BVN"
        autoCapitalize="characters"
        autoCorrect={false}
        value={form.idNumber}
        onChangeText={form.setIdNumber}
      />

      <SectionHeader title="Documents" />
      <ImageSlot label="ID — front" slot={form.front} />
      <ImageSlot label="ID — back (optional)" slot={form.back} />
      <ImageSlot label="Selfie (camera only)" slot={form.selfie} />
    </Screen>
  );
}
