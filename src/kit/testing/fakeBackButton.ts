import { BackHandler } from 'react-native';

/** Stands in for the phone's back button. `press` tells whether a listener took the press. */
export function fakeBackButton() {
  const listeners = new Set<Parameters<typeof BackHandler.addEventListener>[1]>();
  const spy = jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_, listener) => {
    listeners.add(listener);
    return { remove: () => listeners.delete(listener) };
  });
  return {
    // The phone asks the newest listener first, and true ends the search.
    press: () => [...listeners].reverse().some((listener) => listener({ type: 'hardwareBackPress', timeStamp: 0 })),
    restore: () => spy.mockRestore(),
  };
}
