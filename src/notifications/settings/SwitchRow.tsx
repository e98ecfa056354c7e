/*
 * Puts a `Toggle` at the end of a list row and hands it the row's title as its label, so that the
 * switch itself carries that name.
 */
import { AppText } from '@/kit/controls/AppText';
import { ListRow } from '@/kit/controls/ListRow';
import { Toggle } from '@/kit/controls/Toggle';

type Props = {
  readonly title: string;
  readonly subtitle?: string;
  readonly value: boolean;
  readonly onChange: (value: boolean) => unknown;
  readonly disabled?: boolean;
};

export function SwitchRow({ title, subtitle, ...toggle }: Props) {
  return (
    <ListRow
      title={<AppText variant="strong">{title}</AppText>}
      subtitle={subtitle}
      trailing={<Toggle label={title} {...toggle} />}
    />
  );
}
