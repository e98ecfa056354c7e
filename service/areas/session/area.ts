import type { Area } from '../../service';
import { sessionControl } from './control';
import { signInRoutes } from './signIn';
import { signUpRoutes } from './signUp';
import { consentPage, socialSignInRoutes } from './socialSignIn';

/** Signing up, in and out. */
export const sessionArea: Area = {
  routes: [signInRoutes, signUpRoutes, socialSignInRoutes],
  pages: [consentPage],
  control: [sessionControl],
};
