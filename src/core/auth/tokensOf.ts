import type { ApiResponse } from '@/core/api/apiTypes';
import { isString } from '@/core/text/textUtils';

/** The access and refresh tokens of a response; null unless both are present. */
export function tokensOf({ headers }: Pick<ApiResponse, 'headers'>) {
  const token: unknown = headers.access_token;
  const refreshToken: unknown = headers.refresh_token;
  return isString(token) && token && isString(refreshToken) && refreshToken ? { token, refreshToken } : null;
}
