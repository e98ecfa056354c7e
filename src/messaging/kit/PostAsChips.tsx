import { AppText } from '@/kit/controls/AppText';
import { Chip } from '@/kit/controls/Chip';
import { Row } from '@/kit/controls/Row';

type Props = {
  readonly labels: readonly string[];
  readonly value: string | null;
  readonly onChange: (label: string | null) => void;
};

/** Lets a staff member choose between their own name and an official one. */
export function PostAsChips({ labels, value, onChange }: Props) {
  return (
    <Row wrap>
      <AppText variant="caption" muted>
        Send as
      </AppText>
      {[null, ...labels].map((label) => (
        <Chip
          key={label ?? ''}
          label={label ?? 'Me'}
          accessibilityLabel={`Send as ${label ?? 'me'}`}
          accent={label ? 'danger' : 'onBackground'}
          selected={label === value}
          onPress={() => onChange(label)}
        />
      ))}
    </Row>
  );
}
