/*
 * Draws the display settings as one section per choice, each with the current value and a setter.
 * Theme, language and statistics currency are read from the store and changed by dispatching,
 * while graphics and look sensitivity have hooks and setters of their own. The lists of choices
 * are built once, when the module loads. Texts that depend on the language are therefore looked up
 * during render.
 */
import { CURRENCY_NAMES, CURRENCY_SYMBOLS, PLAYER_WALLET_CURRENCIES } from '@/core/money/currencies';
import { setDefaultStatsCurrency, setLanguage, setThemeMode } from '@/core/settings/displaySlice';
import { SENS_LABELS, setOutpostSensitivity, useOutpostSensitivity } from '@/games/zirazud-uzuder/lookSensitivity';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Screen } from '@/kit/controls/Screen';
import { SettingsSection } from '@/notifications/SettingsSection';
import { LANGUAGE_DISPLAY_NAMES, TRANSLATIONS, useT } from '@/notifications/translations';
import { setGraphicsPref, useGraphicsPref } from '@/play/art/graphicsTier';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { ChoiceRows, Segments } from './choices';

/**
 * Holds translation keys instead of texts, since the language can change while the app runs. `as
 * const` keeps the values as literals, so the setter gets 'light' and not just some string.
 */
const THEMES = [
  { value: 'system', key: 'themeSystem', icon: 'phone-portrait-outline' },
  { value: 'light', key: 'themeLight', icon: 'sunny-outline' },
  { value: 'dark', key: 'themeDark', icon: 'moon-outline' },
] as const;

const GRAPHICS = [
  { value: 'auto', key: 'graphicsAuto', icon: 'sparkles-outline' },
  { value: 'smooth', key: 'graphicsSmooth', icon: 'speedometer-outline' },
  { value: 'best', key: 'graphicsBest', icon: 'diamond-outline' },
] as const;

/**
 * Follows the translation tables, so a language that is added there gets a row here. Without a
 * display name, a code such as 'xx' is shown as 'XX' but read out as 'xx'.
 */
const LANGUAGES = Object.keys(TRANSLATIONS).map((value) => ({
  value,
  label: LANGUAGE_DISPLAY_NAMES[value] ?? value.toUpperCase(),
  accessibilityLabel: LANGUAGE_DISPLAY_NAMES[value] ?? value,
}));

/**
 * The subtitle puts the symbol in brackets after the code. A currency without a name shows its
 * code as the label too.
 */
const CURRENCIES = PLAYER_WALLET_CURRENCIES.map((value) => ({
  value,
  label: CURRENCY_NAMES[value] ?? value,
  subtitle: `${value} (${CURRENCY_SYMBOLS[value]})`,
}));

/**
 * The value is the position of the label, so the third one stands for 2. Putting the labels in
 * another order would change what a chosen number means.
 */
const SENSITIVITIES = SENS_LABELS.map((label, value) => ({
  value,
  label,
  accessibilityLabel: `Zirazud Uzuder sensitivity ${label}`,
}));

/** Every choice takes effect at once, and is stored by the module that owns it. */
export function DisplaySettingsScreen() {
  const dispatch = useAppDispatch();
  // A `defaultStatsCurrency` of null is a choice as well: it selects the automatic row that is put
  // before the currencies.
  const { themeMode, language, defaultStatsCurrency } = useAppSelector((state) => state.display);
  const graphics = useGraphicsPref();
  const sensitivity = useOutpostSensitivity();
  const t = useT();
  // Adds the prefix of this screen, so `text('title')` looks up 'displaySettings.title'.
  const text = (key: string) => t(`displaySettings.${key}`);

  return (
    <Screen
      narrow
      scroll
      header={
        <>
          <TopHeaderBar />
          <BackHeader title={text('title')} fallbackHref="/user/account" />
        </>
      }
    >
      <SettingsSection title={text('themeSection')} hint={text('themeHint')}>
        <Segments
          label={text('themeSection')}
          choices={THEMES.map((theme) => ({ ...theme, label: text(theme.key) }))}
          value={themeMode}
          onChange={(mode) => dispatch(setThemeMode(mode))}
        />
      </SettingsSection>
      <SettingsSection title={text('languageSection')} hint={text('languageHint')}>
        <ChoiceRows
          label={text('languageSection')}
          choices={LANGUAGES}
          value={language}
          onChange={(code) => dispatch(setLanguage(code))}
        />
      </SettingsSection>
      <SettingsSection title={text('statsCurrencySection')} hint={text('statsCurrencyHint')}>
        <ChoiceRows<string | null>
          label={text('statsCurrencySection')}
          choices={[{ value: null, label: text('statsCurrencyAuto') }, ...CURRENCIES]}
          value={defaultStatsCurrency}
          onChange={(code) => dispatch(setDefaultStatsCurrency(code))}
        />
      </SettingsSection>
      <SettingsSection title={text('graphicsSection')} hint={text('graphicsHint')}>
        <Segments
          label={text('graphicsSection')}
          choices={GRAPHICS.map((level) => ({ ...level, label: text(level.key) }))}
          value={graphics}
          onChange={setGraphicsPref}
        />
      </SettingsSection>
      <SettingsSection title={text('outpostSensSection')} hint={text('outpostSensHint')}>
        <Segments
          label={text('outpostSensSection')}
          choices={SENSITIVITIES}
          value={sensitivity}
          onChange={setOutpostSensitivity}
        />
      </SettingsSection>
    </Screen>
  );
}
