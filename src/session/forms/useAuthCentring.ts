import { createContext, useContext } from 'react';

type SetCentred = (centred: boolean) => void;

/** The setter of the nearest `AuthContainerView`; null outside one. */
export const AuthCentringContext = createContext<SetCentred | null>(null);

/** Lets a signed-out screen centre its content vertically in the frame. By default it is aligned to the top. */
export function useAuthCentring(): { readonly setCentred: SetCentred } {
  return { setCentred: useContext(AuthCentringContext) ?? ignore };
}

function ignore(): void {}
