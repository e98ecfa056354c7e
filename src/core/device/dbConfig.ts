/**
 * Fixes the names of the database and its table as read-only literals.
 */
export const dbConfig = { dbName: 'com.brevanto.app.db', appStoreTableName: 'app_store' } as const;
