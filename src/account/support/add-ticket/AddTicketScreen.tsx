/*
 * Lays out the new-ticket form: category chips, subject, description and a row of screenshots,
 * with the error and submit button in the footer. The values and actions come from `useAddTicket`;
 * the screen itself adds the link's starting values, the move of focus and the theme colours.
 * Upload and submission failures share the one error text above the button.
 */
import { useLocalSearchParams } from 'expo-router';
import { useRef } from 'react';
import { ActivityIndicator, StyleSheet, type TextInput, View } from 'react-native';

import { TICKETS_ROUTE } from '@/account/support/supportRoutes';
import {
  SUPPORT_ATTACHMENT_LIMIT,
  TICKET_BODY_MAX,
  TICKET_CATEGORIES,
  TICKET_SUBJECT_MAX,
} from '@/account/support/supportTypes';
import { paramText } from '@/core/links/paramText';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Chip } from '@/kit/controls/Chip';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Picture } from '@/kit/controls/Picture';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { TextField } from '@/kit/controls/TextField';
import { Touchable } from '@/kit/controls/Touchable';
import { FormError } from '@/kit/messages/FormError';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { useAddTicket } from './useAddTicket';

export function AddTicketScreen() {
  const { colors } = useAppTheme();
  const params = useLocalSearchParams();
  // These are starting values: the hook reads them at its first render, so later changes of the
  // link's parameters don't overwrite what the player has typed.
  const form = useAddTicket({ category: paramText(params.category), subject: paramText(params.subject) });
  // Lets the keyboard's next key in the subject field move straight to the description.
  const description = useRef<TextInput>(null);

  // The button stays disabled until `isValid`, which is also false during an upload, so a ticket
  // can't leave without the screenshot being added.
  const footer = (
    <>
      <FormError text={form.error} center />
      <Button
        label="Submit ticket"
        icon="paper-plane-outline"
        disabled={!form.isValid}
        busy={form.submitting}
        onPress={form.submit}
      />
    </>
  );

  // Each chip's `key` is split off before the spread, since React wants it passed by itself, and
  // it doubles as the value to select. The counters show the raw length while validity uses the
  // trimmed one: three spaces raise the subject's counter by 3 but bring the form no closer to
  // being sent. The add tile disappears once the limit is reached and returns when a screenshot is
  // removed.
  return (
    <Screen narrow title="New ticket" fallbackHref={TICKETS_ROUTE} scroll contentStyle={styles.content} footer={footer}>
      <View style={styles.group}>
        <AppText variant="label">What's this about?</AppText>
        <Row wrap role="radiogroup" aria-label="What's this about?">
          {TICKET_CATEGORIES.map(({ key, ...chip }) => (
            <Chip
              key={key}
              {...chip}
              role="radio"
              selected={key === form.category}
              onPress={() => form.setCategory(key)}
            />
          ))}
        </Row>
      </View>
      <TextField
        label="Subject"
        placeholder="Short summary"
        maxLength={TICKET_SUBJECT_MAX}
        returnKeyType="next"
        onSubmitEditing={() => description.current?.focus()}
        value={form.subject}
        onChangeText={form.setSubject}
        hint={`${form.subject.length}/${TICKET_SUBJECT_MAX}`}
      />
      <TextField
        ref={description}
        label="What happened?"
        placeholder="Give us as much detail as you can — what you tried, what you saw, anything we should know."
        multiline
        maxLength={TICKET_BODY_MAX}
        value={form.body}
        onChangeText={form.setBody}
        hint={`${form.body.length}/${TICKET_BODY_MAX}`}
        style={styles.description}
      />
      <View style={styles.group}>
        <AppText variant="label">Attach screenshots (optional)</AppText>
        <Row gap={space.md}>
          {form.screenshots.map((shot) => (
            <View key={shot.remote}>
              <Picture source={shot.local} label="Screenshot" style={styles.tile} />
              <IconButton
                icon="close"
                label="Remove screenshot"
                size={24}
                iconSize={16}
                color="onPrimary"
                onPress={() => form.removeScreenshot(shot)}
                style={[styles.remove, { backgroundColor: colors.modalBackdrop }]}
              />
            </View>
          ))}
          {form.screenshots.length < SUPPORT_ATTACHMENT_LIMIT ? (
            <Touchable
              label="Add a screenshot"
              busy={form.uploading}
              onPress={form.addScreenshot}
              style={[styles.tile, styles.add, { borderColor: colors.fieldBorder }]}
            >
              {form.uploading ? (
                <ActivityIndicator aria-hidden color={colors.accent} />
              ) : (
                <Icon name="image-outline" size={26} color="accent" />
              )}
            </Touchable>
          ) : null}
        </Row>
      </View>
    </Screen>
  );
}

/**
 * `tile` sizes both the thumbnails and the add button, so the row keeps its rhythm. `remove` is
 * placed absolutely, so the close button lies over the picture's corner without taking up space.
 */
const styles = StyleSheet.create({
  content: { gap: space.lg },
  group: { gap: space.sm },
  description: { minHeight: 140 },
  tile: { width: 84, height: 84, borderRadius: radius.control },
  add: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderStyle: 'dashed' },
  remove: { position: 'absolute', top: space.xs, right: space.xs },
});
