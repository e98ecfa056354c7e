/** The service's own time: it runs like the real one, from wherever it was set to. */
export type Clock = {
  now(): number;
  set(time: number): void;
};

export function createClock(): Clock {
  let ahead = 0;
  return {
    now: () => Date.now() + ahead,
    set: (time) => {
      ahead = time - Date.now();
    },
  };
}
