import { useRouter, type Href } from 'expo-router';

import { useBackPress } from './useBackPress';

/** Back where there is history, else up to the parent route; the phone's back button does the same while the screen has focus. */
export function useHierarchicalBack(fallbackHref?: Href): () => void {
  const router = useRouter();

  function back() {
    if (router.canGoBack()) router.back();
    else if (fallbackHref) router.navigate(fallbackHref);
  }

  useBackPress(back);
  return back;
}
