import axios from 'axios';

import { CLIENT_API_KEY } from '@/core/settings/settings';

/** The one HTTP client: the interceptors sit on it, so nothing that goes to a foreign host may use it. */
export const httpClient = axios.create({ withCredentials: false });

export const DEFAULT_HEADERS = {
  'Content-Type': 'application/json',
  Accept: 'application/json',
  'x-api-key': `Bearer ${CLIENT_API_KEY}`,
} as const;
