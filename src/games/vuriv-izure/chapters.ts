const LEVELS_PER_CHAPTER = 6;

const CHAPTERS = [
  { name: 'Amethyst Hall', accent: '#F4D58A' },
  { name: 'Emerald Court', accent: '#7FE6BE' },
  { name: 'Ruby Throne', accent: '#FFAFA0' },
  { name: 'Sapphire Keep', accent: '#BFD8FF' },
  { name: 'Twilight Palace', accent: '#FFC4D8' },
  { name: 'Jade Pavilion', accent: '#9BE8CF' },
] as const;

/** `level` counts from 0. Chapter names repeat, while chapter numbers keep rising. */
export function chapterOf(level: number) {
  const index = Math.floor(level / LEVELS_PER_CHAPTER);
  return { number: index + 1, ...(CHAPTERS[index % CHAPTERS.length] ?? CHAPTERS[0]) };
}

/** A level's place in its chapter decides its goals. */
export function kindOf(level: number): number {
  return level % LEVELS_PER_CHAPTER;
}
