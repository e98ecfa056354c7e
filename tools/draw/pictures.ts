import { firstPictures } from './first';
import { logoPictures } from './logo';
import type { Picture } from './paint';
import { welcomePictures } from './welcome';

/** Every picture of the app and of the content host. */
export const pictures: readonly Picture[] = [...logoPictures, ...welcomePictures, ...firstPictures];
