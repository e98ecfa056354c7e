import { generateObjectID, generateUniqueID } from '@/core/text/freshIds';

import type { AppStoreEntity } from './database';
import type { EntityId } from './entityParts';
import { now } from './now';

/** A new row with fresh ids and timestamps. An upsert keeps the id, hash and creation time of an existing row. */
export function newEntity<Value>(entityId: EntityId, value: Value): AppStoreEntity<Value> {
  const time = new Date(now()).toISOString();
  return { id: generateObjectID(), uniqueHash: generateUniqueID(), entityId, value, created: time, updated: time };
}
