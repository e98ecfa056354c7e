/*
 * Shows one photo of the identity form, or a placeholder, with the buttons that take or replace
 * it. It holds no state of its own: `slot` brings the preview, the upload flag and
 * `pickAndUpload`, and a press goes straight back into the slot. A selfie slot offers the camera
 * alone, while the others add the photo library.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Picture } from '@/kit/controls/Picture';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import type { DocumentSlot } from './useKycForm';

/**
 * `label` is also part of the buttons' accessibility labels, so a screen reader can tell the same
 * buttons of several slots apart.
 */
export function ImageSlot({ label, slot }: { readonly label: string; readonly slot: DocumentSlot }) {
  const { colors } = useAppTheme();
  // `preview` changes after an upload has succeeded, so a first photo leaves the placeholder up
  // until then and a retake leaves the earlier picture.
  const { preview, isSelfie, uploading, pickAndUpload } = slot;
  // Shared by both buttons, so an upload from either source disables the two together. `as const`
  // keeps "medium" a literal type when the object is spread.
  const button = { size: 'medium', disabled: uploading, style: styles.button } as const;
  return (
    <Card padding={space.md}>
      <AppText variant="label">{label}</AppText>
      {preview ? (
        <Picture source={preview} label={label} contentFit="contain" style={styles.box} />
      ) : (
        <View style={[styles.box, styles.empty, { borderColor: colors.fieldBorder }]}>
          <Icon name={isSelfie ? 'person-outline' : 'document-text-outline'} size={28} color="mutedText" />
          <AppText variant="caption" muted>
            No image yet
          </AppText>
        </View>
      )}
      <Row wrap>
        <Button
          {...button}
          variant="outline"
          icon="camera-outline"
          label={preview ? 'Retake photo' : 'Take photo'}
          accessibilityLabel={`Take photo: ${label}`}
          busy={uploading}
          onPress={() => pickAndUpload('camera')}
        />
        {isSelfie ? null : (
          <Button
            {...button}
            variant="secondary"
            label="Choose from library"
            accessibilityLabel={`Choose from library: ${label}`}
            onPress={() => pickAndUpload('library')}
          />
        )}
      </Row>
      {isSelfie ? (
        <AppText variant="caption" muted>
          Camera only — gallery uploads are not accepted for the selfie.
        </AppText>
      ) : null}
    </Card>
  );
}

/**
 * Picture and placeholder share `box`, so the card keeps its height of 140 for the image area when
 * a photo arrives.
 */
const styles = StyleSheet.create({
  box: { height: 140, borderRadius: radius.control },
  empty: { alignItems: 'center', justifyContent: 'center', gap: space.xs, borderWidth: 1, borderStyle: 'dashed' },
  button: { flexGrow: 1, paddingHorizontal: space.md },
});
