import { createContext, useContext, useEffect, useImperativeHandle, useRef, type Ref, type RefObject } from 'react';
import { TextInput, type TextInputProps } from 'react-native';

/** Whether the sheet or dialog around a field is fully shown. Undefined outside of one. */
export const ModalShownContext = createContext<boolean | undefined>(undefined);

/**
 * Android gives a dialog the focus a moment after it reports it as shown, on a slow phone only once it has drawn it. A
 * field asks for the keyboard just once, and before that moment the request is ignored.
 */
const FOCUS_DELAY_MS = 200;
/** The screen beneath gets the focus back just as late, and a slow phone needs a moment to close the sheet. */
const REFOCUS_DELAY_MS = 2 * FOCUS_DELAY_MS;

type Props = TextInputProps & { readonly ref?: Ref<TextInput | null> };

/**
 * A `TextInput` whose `autoFocus` also works in a sheet, where it waits until the sheet is shown. Earlier, a phone opens
 * no keyboard, and in a browser a sheet beneath takes the focus back.
 */
export function FocusInput({ autoFocus = false, ref, ...input }: Props) {
  const isModalShown = useContext(ModalShownContext);
  const field = useRef<TextInput>(null);
  useImperativeHandle<TextInput | null, TextInput | null>(ref, () => field.current);

  const isDue = autoFocus && isModalShown === true;
  useEffect(() => {
    if (!isDue) return undefined;
    const timer = setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isDue]);

  return <TextInput {...input} ref={field} autoFocus={autoFocus && isModalShown === undefined} />;
}

/** Opens the keyboard for a field of the screen, after a press in a sheet that closes with it. */
export function focusAfterSheet(field: RefObject<TextInput | null>): void {
  setTimeout(() => field.current?.focus(), REFOCUS_DELAY_MS);
}
