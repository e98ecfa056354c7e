import type { StoreEntitiesEnum } from '@/core/enums';

import { createBackEnd } from './backEnd';

/** One row of the local table: one JSON document for each entity id. */
export type AppStoreEntity<Value = unknown> = {
  readonly id: string;
  readonly uniqueHash: string;
  readonly entityId: StoreEntitiesEnum;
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
  getAppStoreEntity(entityId: StoreEntitiesEnum): Promise<AppStoreEntity | null>;
  getAllAppStoreEntities(): Promise<AppStoreEntity[]>;
  /** A row that exists keeps its `id`, `uniqueHash` and `created`. */
  createUpdateAppStoreEntity(entity: AppStoreEntity): Promise<unknown>;
  deleteAppStoreEntity(entityId: StoreEntitiesEnum): Promise<unknown>;
  close(): Promise<void>;
};

let backEnd: AppStoreBackEnd | undefined;

export const DBInstance = {
  get platformDBInstance(): AppStoreBackEnd {
    backEnd ??= createBackEnd();
    return backEnd;
  },
};
