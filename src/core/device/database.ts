import type { StoreEntitiesEnum } from '@/core/enums';

import { createBackEnd } from './backEnd';
import type { EntityId } from './entityParts';

/** One row of the local table: one JSON document for each entity id. */
export type AppStoreEntity<Value = unknown> = {
  readonly id: string;
  readonly uniqueHash: string;
  readonly entityId: EntityId;
  readonly value: Value;
  /** ISO-8601 times. */
  readonly created: string;
  readonly updated: string;
};

export type AppStoreBackEnd = {
  connect(): Promise<AppStoreBackEnd>;
  init(dbName?: string, tableName?: string): Promise<AppStoreBackEnd>;
  createAppStoreTable(): Promise<unknown>;
  dropAppStoreTable(): Promise<void>;
  /** The value is read from disk unchecked: the caller validates it. */
  getAppStoreEntity(entityId: EntityId): Promise<AppStoreEntity | null>;
  getAllAppStoreEntities(): Promise<AppStoreEntity[]>;
  /** The entity's own row and those of its parts. */
  getAppStoreParts(entityId: StoreEntitiesEnum): Promise<AppStoreEntity[]>;
  /** A row that exists keeps its `id`, `uniqueHash` and `created`. */
  createUpdateAppStoreEntity(entity: AppStoreEntity): Promise<unknown>;
  deleteAppStoreEntity(entityId: EntityId): Promise<unknown>;
  /** Deletes the entity's own row and those of its parts, all or none. */
  deleteAppStoreParts(entityId: StoreEntitiesEnum): Promise<unknown>;
  close(): Promise<void>;
};

let backEnd: AppStoreBackEnd | undefined;

export const DBInstance = {
  get platformDBInstance(): AppStoreBackEnd {
    backEnd ??= createBackEnd();
    return backEnd;
  },
};
