import { billiardPictures } from './billiards';
import { candyPictures } from './candies';
import { candyLandPictures } from './candyLand';
import { carouselPictures } from './carousel';
import { portraits, posters, tierCovers } from './catalogue/posters';
import { pictures2048 } from './game2048';
import { jewelPictures } from './jewels';
import { kingPictures } from './king';
import { logoPictures } from './logo';
import { marblePictures } from './marbleShrine';
import { markPictures } from './marks';
import type { Picture } from './paint';
import { runnerScenes } from './runners/scenes';
import { runnerSprites } from './runners/sprites';
import { splashPictures } from './splash';
import { sudokuPictures } from './sudoku';
import { throneHallPictures } from './throneHall';
import { vidurUzazoPictures } from './vidurUzazo';
import { waterSortPictures } from './waterSort';
import { welcomePictures } from './welcome';

/** Every picture of the app and of the content host. */
export const pictures: readonly Picture[] = [
  ...logoPictures,
  ...markPictures,
  ...splashPictures,
  ...welcomePictures,
  ...carouselPictures,
  ...billiardPictures,
  ...marblePictures,
  ...pictures2048,
  ...posters,
  ...tierCovers,
  ...portraits,
  ...vidurUzazoPictures,
  ...sudokuPictures,
  ...waterSortPictures,
  ...candyPictures,
  ...candyLandPictures,
  ...jewelPictures,
  ...kingPictures,
  ...throneHallPictures,
  ...runnerSprites,
  ...runnerScenes,
];
