import type { Picture } from './paint';

type Scene = (width: number, height: number) => string | Promise<string>;

const [SHORT, LONG] = [1080, 2160];

/** A game's scene for the content host and its small twin that ships with the app; `wide` adds both for a turned phone. */
export function scenePictures(name: string, scene: Scene, { wide = false } = {}): Picture[] {
  const pair = (file: string, width: number, height: number): Picture[] => [
    { path: `content/games/backgrounds/${file}.webp`, width, draw: () => scene(width, height), quality: 88 },
    { path: `games/backgrounds/${file}-lo.webp`, width: width / 2, draw: () => scene(width, height), quality: 82 },
  ];
  return [...pair(name, SHORT, LONG), ...(wide ? pair(`${name}-wide`, LONG, SHORT) : [])];
}
