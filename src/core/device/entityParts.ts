import type { StoreEntitiesEnum } from '@/core/enums';

/** Names a row of the local table: an entity, or one part of an entity that is stored in parts. */
export type EntityId = StoreEntitiesEnum | `${StoreEntitiesEnum}:${string}`;

/** From the entity's own id to the first one after its parts: ";" follows ":". */
export function partsRange(entityId: StoreEntitiesEnum): [from: string, before: string] {
  return [entityId, `${entityId};`];
}
