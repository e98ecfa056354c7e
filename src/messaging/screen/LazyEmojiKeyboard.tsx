import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';

import { Alert } from '@/kit/messages/Alert';
import { hurryInteractions } from '@/platform/touchQuirks';

import type { EmojiKeyboardProps } from './EmojiKeyboard';

type Loaded = { readonly default: ComponentType<EmojiKeyboardProps> };

// The emoji keyboard stays empty until the interaction queue has run.
hurryInteractions();

/**
 * Loads the emoji keyboard when it is first opened; in a browser that is a download. React's `lazy` would throw a failed
 * one at the error boundary, taking the chat and its draft along, and would never try again.
 */
export function LazyEmojiKeyboard(props: EmojiKeyboardProps) {
  const [loaded, setLoaded] = useState<Loaded | null>(null);
  const giveUp = useEffectEvent(() => {
    props.onClose();
    Alert.alert("Couldn't load emoji", 'Check your connection and try again.');
  });
  useEffect(() => void loadKeyboard().then(setLoaded, () => giveUp()), []);
  return loaded && <loaded.default {...props} />;
}

async function loadKeyboard(): Promise<Loaded> {
  return import('./EmojiKeyboard');
}
