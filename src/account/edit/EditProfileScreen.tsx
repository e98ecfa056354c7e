/*
 * Lets the player edit avatar, names, username and phone in one form and save them with the footer
 * button. useEditProfile holds the form and the single current error; the inputs send it partial
 * edits and show what comes back. An error appears either under its own input or in the banner,
 * and the page scrolls to where it can be seen. The avatar sheet feeds the same form, so a new
 * picture is kept only by a save. Email is read-only here, and the date of birth has its own
 * screen.
 */
import { useEffect, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';

import { ACCOUNT_ROUTE } from '@/account/accountRoutes';
import { ProfileAvatar } from '@/account/ProfileAvatar';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Screen } from '@/kit/controls/Screen';
import { TextField } from '@/kit/controls/TextField';
import { Touchable } from '@/kit/controls/Touchable';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';

import { AvatarSheet } from './AvatarSheet';
import { BirthDateSection } from './BirthDateSection';
import { PhoneCountryField } from './PhoneCountryField';
import { NAME_MAX, seedForm, USERNAME_RULE } from './profileForm';
import { useEditProfile } from './useEditProfile';

/**
 * `field` is at once the key in the form, the key of the edit and the name that an error carries,
 * so the three have to agree.
 */
const NAMES = [
  { field: 'first_name', label: 'First name', hint: '' },
  { field: 'middle_name', label: 'Middle name (optional)', hint: 'Add it if your bank account or BVN shows one.' },
  { field: 'last_name', label: 'Last name', hint: '' },
] as const;

/** These fields are below the fold, so an error scrolls to the field instead of to the top. */
const LOWER_FIELDS = ['username', 'phone'];
/**
 * The inputs that show their own error. An error for another field, or for none, goes to the
 * banner. An input listed here without `errorOf` would show its message nowhere; one with
 * `errorOf` that is not listed would show it twice.
 */
const INPUTS = [...NAMES.map(({ field }) => field), ...LOWER_FIELDS];

export function EditProfileScreen() {
  const { user, form, error, edit, ...profile } = useEditProfile();
  const [isSheetOpen, setSheetOpen] = useState(false);
  const scroller = useRef<ScrollView>(null);
  // Offset of the block with username and phone, written by its onLayout and 0 until then. It is a
  // ref because a layout change needs no new render. onLayout measures from the parent, so
  // wrapping the block in another view would put the offset out.
  const lowerFieldsAt = useRef(0);
  // A record without the flag counts as unlocked.
  const isLocked = Boolean(user.legal_name_locked);
  const errorOf = (field: string) => (error?.field === field ? error.message : null);

  // Runs for each new error object, so a second failed save scrolls again even when the message is
  // the same. An error on 'phone' scrolls to the lower block, one on 'first_name' or without a
  // field to the top. Clearing the error leaves the page where it is.
  useEffect(() => {
    if (error) scroller.current?.scrollTo({ y: LOWER_FIELDS.includes(error.field ?? '') ? lowerFieldsAt.current : 0 });
  }, [error]);

  // An edit names just the fields that change. `phone` is one field made of number and country, so
  // both callbacks spread `form.phone`; without that, picking a country would lose the number. The
  // hint to save the picture compares the form with a fresh seedForm of the user, so it disappears
  // once the two agree.
  return (
    <Screen
      narrow
      title="Edit profile"
      fallbackHref={ACCOUNT_ROUTE}
      scroll
      scrollRef={scroller}
      contentStyle={styles.column}
      footer={<Button label="Save changes" disabled={!profile.canSave} busy={profile.saving} onPress={profile.save} />}
    >
      <ErrorBanner error={INPUTS.includes(error?.field ?? '') ? null : error?.message} onRetry={profile.clearError} />
      <Touchable
        label="Change avatar"
        busy={profile.uploading}
        onPress={() => setSheetOpen(true)}
        style={styles.avatar}
      >
        <ProfileAvatar uri={form.avatar} size={110} badge="camera" busy={profile.uploading} />
        <AppText weight="semiBold" color="accent">
          Change avatar
        </AppText>
      </Touchable>
      {form.avatar === seedForm(user).avatar ? null : (
        <AppText variant="caption" muted center>
          Save changes to keep the new picture.
        </AppText>
      )}
      <View style={styles.intro}>
        <AppText variant="heading" header>
          Legal name
        </AppText>
        <AppText variant="caption" muted>
          {isLocked
            ? 'Your legal name is locked because it is linked to your bank account or identity. To change it (for example after marriage), contact support with a document showing the new name.'
            : 'Enter your name exactly as it appears on your bank account. Withdrawals can only go to accounts in this name, and it is locked once your bank account is added.'}
        </AppText>
      </View>
      {NAMES.map(({ field, label, hint }) => (
        <TextField
          key={field}
          label={label}
          autoCapitalize="words"
          maxLength={NAME_MAX}
          editable={!isLocked}
          value={form[field]}
          onChangeText={(text) => edit({ [field]: text })}
          error={errorOf(field)}
          hint={isLocked ? null : hint}
        />
      ))}
      <View style={styles.column} onLayout={({ nativeEvent }) => void (lowerFieldsAt.current = nativeEvent.layout.y)}>
        <TextField
          label="Username"
          leading={<AppText muted>@</AppText>}
          autoCapitalize="none"
          autoCorrect={false}
          maxLength={24}
          value={form.username}
          onChangeText={(text) => edit({ username: text.toLowerCase() })}
          error={errorOf('username')}
          hint={USERNAME_RULE}
        />
        <PhoneCountryField
          number={form.phone.number}
          dialCode={form.phone.country.dialCode}
          flag={form.phone.country.flag}
          onChangeNumber={(number) => edit({ phone: { ...form.phone, number } })}
          onPickCountry={(country) => edit({ phone: { ...form.phone, country } })}
          errorMessage={errorOf('phone')}
          hint="You'll need to re-verify your phone after a change."
        />
      </View>
      <TextField
        label="Email"
        editable={false}
        value={user.email ?? ''}
        hint="Email changes go through verification — coming soon."
      />
      <BirthDateSection user={user} />
      <AvatarSheet
        visible={isSheetOpen}
        chosen={form.avatar}
        onClose={() => setSheetOpen(false)}
        onPhoto={profile.choosePhoto}
        onPreset={(avatar) => edit({ avatar })}
      />
    </Screen>
  );
}

/**
 * `column` spaces both the page and the lower block, so the extra view around username and phone
 * does not change the gaps.
 */
const styles = StyleSheet.create({
  column: { gap: space.lg },
  avatar: { alignSelf: 'center', alignItems: 'center', gap: space.sm },
  intro: { gap: space.xs },
});
