/** For tests: stands in for the phone's secure storage package. */
export const secrets = new Map<string, string>();

export const getItemAsync = async (key: string) => secrets.get(key) ?? null;
export const setItemAsync = async (key: string, text: string) => void secrets.set(key, text);
export const deleteItemAsync = async (key: string) => void secrets.delete(key);
