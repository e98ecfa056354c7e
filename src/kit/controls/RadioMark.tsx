import { Icon } from './Icon';

/** The dot of a radio row. The row itself has the role and the state. */
export function RadioMark({ selected }: { readonly selected?: boolean }) {
  return <Icon name={selected ? 'radio-button-on' : 'radio-button-off'} color={selected ? 'accent' : 'mutedText'} />;
}
