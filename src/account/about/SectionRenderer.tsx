/*
 * Chooses the layout for a section's content by its type; the section's title is drawn by the
 * caller. Steps and pillars share one card layout and differ in what leads it, a number or an
 * icon. The legal section mixes names from the content with the version, support address and
 * website that the app itself knows.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { releaseLabel } from '@/core/analytics/buildInfo';
import { SUPPORT_EMAIL, WEB_ORIGIN } from '@/core/settings/settings';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card, Divider } from '@/kit/controls/Card';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { ListRow } from '@/kit/controls/ListRow';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { openUrl } from '@/platform/openUrl';

import type { AboutSection } from './aboutContent';

/** The content of one section of the About screen, by its type. */
export function SectionRenderer({ section }: { readonly section: AboutSection }) {
  const { colors } = useAppTheme();
  // There is no default case, so a type added to the schema needs a case here before its content
  // can appear.
  switch (section.type) {
    case 'paragraphs':
      return section.paragraphs.map((text, index) => <Paragraph key={index} text={text} />);
    case 'steps':
      // `num` is taken out first, so the spread passes on just the title and body. The items have
      // no id, hence the index as key.
      return section.steps.map(({ num, ...step }, index) => (
        <Entry key={index} {...step}>
          <View style={[styles.number, { backgroundColor: colors.primary }]}>
            <AppText variant="strong" color="onPrimary">
              {num}
            </AppText>
          </View>
        </Entry>
      ));
    case 'pillars':
      // The schema accepts any text as an icon name. One that the icon set lacks is replaced by
      // the star, so the pillar keeps its leading badge.
      return section.pillars.map(({ icon, ...pillar }, index) => (
        <Entry key={index} {...pillar}>
          <IconBadge icon={isIconName(icon) ? icon : 'star-outline'} />
        </Entry>
      ));
    // The intro and outro may be missing, and `Paragraph` then draws nothing. The code is the key
    // of a chip, so a currency should be listed once.
    case 'currencies':
      return (
        <>
          <Paragraph text={section.intro} />
          <Row wrap>
            {section.chips.map(({ flag, code, name }) => (
              <Card key={code} padding={space.md}>
                <AppText muted>
                  <AppText weight="bold">{`${flag} ${code}`}</AppText> {name}
                </AppText>
              </Card>
            ))}
          </Row>
          <Paragraph text={section.outro} />
        </>
      );
    case 'legal':
      return <LegalCard name={section.entity_name} detail={section.entity_detail} />;
  }
}

/**
 * Null, undefined and an empty text all draw nothing, which lets callers pass optional fields
 * unchecked.
 */
function Paragraph({ text }: { readonly text?: string | null }) {
  return text ? <AppText muted>{text}</AppText> : null;
}

/**
 * The children go into the leading slot of the row, before the title and body.
 */
function Entry({
  title,
  body,
  children,
}: {
  readonly title: string;
  readonly body: string;
  readonly children: ReactNode;
}) {
  return (
    <Card padding={0}>
      <ListRow leading={children} title={<AppText variant="strong">{title}</AppText>} subtitle={body} />
    </Card>
  );
}

function LegalCard({ name, detail }: { readonly name: string; readonly detail: string }) {
  // Pairs of label and value, in display order; the label is also the key. The website is shown
  // without its scheme, while the button below opens the full origin.
  const facts = [
    ['App version', releaseLabel()],
    ['Support', SUPPORT_EMAIL],
    ['Website', WEB_ORIGIN.replace(/^https?:\/\//, '')],
  ];
  // Shared by both buttons. `as const` keeps the literal types of the variant and size, which
  // would otherwise widen to string.
  const button = { variant: 'outline', size: 'medium', style: styles.button } as const;
  return (
    <Card gap={space.md}>
      <View>
        <AppText variant="strong">{name}</AppText>
        <AppText variant="caption" muted>
          {detail}
        </AppText>
      </View>
      <Divider />
      {facts.map(([label, value]) => (
        <Row key={label} gap={space.lg}>
          <AppText variant="overline" muted>
            {label}
          </AppText>
          <AppText selectable numberOfLines={2} style={styles.value}>
            {value}
          </AppText>
        </Row>
      ))}
      <Row wrap>
        <Button
          {...button}
          label="Email support"
          icon="mail-outline"
          onPress={() => openUrl(`mailto:${SUPPORT_EMAIL}`)}
        />
        <Button {...button} label="Visit site" icon="globe-outline" onPress={() => openUrl(WEB_ORIGIN)} />
      </Row>
    </Card>
  );
}

/**
 * Looks the name up in the icon font's glyph table at run time, and narrows the type so that the
 * result can be passed to `IconBadge` without a cast.
 */
function isIconName(name: string): name is IconName {
  return name in Ionicons.glyphMap;
}

/**
 * `flexGrow` lets the two buttons share the width of their row and still wrap when they do not
 * fit.
 */
const styles = StyleSheet.create({
  number: { width: 40, height: 40, borderRadius: radius.round, alignItems: 'center', justifyContent: 'center' },
  value: { flex: 1, textAlign: 'right' },
  button: { flexGrow: 1 },
});
