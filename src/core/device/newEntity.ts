import { generateObjectID, generateUniqueID } from '@/core/text/freshIds';

import type { AppStoreEntity } from './database';
import type { EntityId } from './entityParts';

/** A new row with fresh ids and timestamps. An upsert keeps the id, hash and creation time of an existing row. */
export function newEntity<Value>(entityId: EntityId, value: Value): AppStoreEntity<Value> {
  const now = new Date().toISOString();
  return { id: generateObjectID(), uniqueHash: generateUniqueID(), entityId, value, created: now, updated: now };
}
