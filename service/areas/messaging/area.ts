import type { Area } from '../../service';

/** Conversations and the chats of groups. */
export const messagingArea: Area = {};
