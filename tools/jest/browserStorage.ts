// Node tests use the `.web` versions of the platform modules, which need a localStorage.
const texts = new Map<string, string>();

const storage: Storage = {
  get length() {
    return texts.size;
  },
  key: (index) => [...texts.keys()][index] ?? null,
  getItem: (key) => texts.get(key) ?? null,
  setItem: (key, text) => void texts.set(key, String(text)),
  removeItem: (key) => void texts.delete(key),
  clear: () => texts.clear(),
};

Object.defineProperty(globalThis, 'localStorage', { value: storage });
