import { readdirSync } from 'node:fs';

import axios from 'axios';

const SIGNED_IN_ROUTES = 'src/routes/(app)/(protected)/user';

/** The screens that show a record name it in their query. */
const QUERIES: Partial<Record<string, string>> = {
  '/user/tournaments/detail': '?id=quick-ngn-50000',
  '/user/games/info': '?slug=2048',
};

/** The address of every signed-in screen outside the game room, with the ids of the demo account's records. */
export async function everyRoute(origin: string): Promise<string[]> {
  const device_id = 'route-list';
  const session = await axios.post<{ access_token: string }>(`${origin}/__control/session`, { device_id });
  const headers = { authorization: `Bearer ${session.data.access_token}`, 'x-api-key': 'Bearer test', device_id };
  async function firstId(path: string, list: string): Promise<string> {
    const { data } = (
      await axios.get<{ data: Record<string, { id?: string; _id?: string }[]> }>(origin + path, { headers })
    ).data;
    return String(data[list]?.[0]?.id ?? data[list]?.[0]?._id);
  }
  const ids: Record<string, string> = {
    code: 'NOSUCH',
    groupId: 'group-2048',
    tournamentId: 'quick-ngn-50000',
    conversationId: await firstId('/v1/conversations', 'conversations'),
    transactionId: await firstId('/v1/user/transactions', 'records'),
  };
  return readdirSync(SIGNED_IN_ROUTES, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.tsx') && !file.endsWith('_layout.tsx'))
    .map((file) =>
      `/user/${file}`.replace(/(\/index)?\.tsx$/, '').replace(/\[(\w+)\]/g, (_, name: string) => ids[name] ?? name),
    )
    .map((route) => route + (QUERIES[route] ?? ''))
    .sort();
}
