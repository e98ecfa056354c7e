import type { Area } from '../../service';
import { safetyRoutes } from './safety';

/** Conversations and the chats of groups. */
export const messagingArea: Area = { routes: [safetyRoutes] };
