import { router } from 'expo-router';

import { installAuthInterceptor } from '@/core/api/installInterceptors';

import { makeStore } from './makeStore';

/** The one store, from the first import to the end of the process. */
export const store = makeStore(() => router.replace('/auth/login'));

installAuthInterceptor(store);
