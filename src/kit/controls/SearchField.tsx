import { IconButton } from './IconButton';
import { TextField, type TextFieldProps } from './TextField';

type Props = TextFieldProps & {
  readonly value: string;
  readonly onChangeText: (text: string) => void;
  readonly placeholder: string;
  /** What the button that empties the box is called. */
  readonly clearLabel?: string;
};

/** A search box with a button that empties it. The placeholder is its spoken name. */
export function SearchField({ clearLabel = 'Clear', ...field }: Props) {
  const { value, onChangeText, placeholder } = field;
  const clear = value ? (
    <IconButton
      icon="close-circle"
      label={clearLabel}
      size={32}
      iconSize={18}
      color="mutedText"
      onPress={() => onChangeText('')}
    />
  ) : null;
  return (
    <TextField
      icon="search"
      accessibilityLabel={placeholder}
      autoCorrect={false}
      autoCapitalize="none"
      returnKeyType="search"
      trailing={clear}
      {...field}
    />
  );
}
