import { createContext, useContext } from 'react';

type SetCentred = (centred: boolean) => void;

/** Null outside any frame. */
export const AuthCentringContext = createContext<SetCentred | null>(null);

/** Lets a signed-out screen choose where the frame around it puts its content; at the top unless it asks for the middle. */
export function useAuthCentring(): { readonly setCentred: SetCentred } {
  return { setCentred: useContext(AuthCentringContext) ?? ignore };
}

function ignore(): void {}
