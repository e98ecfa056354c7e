import { callApi } from '@/core/api/callApi';

import { chatSafety, type ReportRequest, type ReviewRequest, safetyReply } from './chatSafetyTypes';

export async function fetchChatSafety(token: string) {
  const fallback = "Couldn't load chat settings.";
  return (await callApi('GET', '/v1/chat/safety', { token, fallback, schema: chatSafety, wording: 'always' })).data;
}

export const reportChatTarget = (body: ReportRequest, token: string) =>
  send('POST', '/v1/chat/reports', body, token, "Couldn't send the report. Try again.");

export const requestChatReview = (body: ReviewRequest, token: string) =>
  send('POST', '/v1/chat/appeals', body, token, "Couldn't request a review. Try again.");

export const blockChatUser = (userId: string, token: string) =>
  send('POST', '/v1/chat/blocks', { user_id: userId }, token, "Couldn't block this player. Try again.");

export const unblockChatUser = (userId: string, token: string) =>
  send('DELETE', ['/v1/chat/blocks', userId], {}, token, "Couldn't unblock this player. Try again.");

async function send(
  method: 'POST' | 'DELETE',
  path: Parameters<typeof callApi>[1],
  body: object,
  token: string,
  fallback: string,
) {
  return (await callApi(method, path, { body, token, fallback, schema: safetyReply, wording: 'always' })).data;
}
