/** Row and column, from the top left of a piece's 4 × 4 box or of the well. */
export type Offset = readonly [row: number, col: number];

type Piece = {
  /** The colour of the piece's settled cells. Two types share colour 1. */
  readonly color: number;
  /** The piece's cells in each rotation; each entry is a quarter turn clockwise from the one before. */
  readonly rotations: readonly (readonly Offset[])[];
};

export const PIECES: readonly Piece[] = [
  // straight four
  {
    color: 1,
    rotations: [
      [
        [1, 0],
        [1, 1],
        [1, 2],
        [1, 3],
      ],
      [
        [0, 2],
        [1, 2],
        [2, 2],
        [3, 2],
      ],
      [
        [2, 0],
        [2, 1],
        [2, 2],
        [2, 3],
      ],
      [
        [0, 1],
        [1, 1],
        [2, 1],
        [3, 1],
      ],
    ],
  },
  // square
  {
    color: 2,
    rotations: [
      [
        [0, 1],
        [0, 2],
        [1, 1],
        [1, 2],
      ],
      [
        [0, 1],
        [0, 2],
        [1, 1],
        [1, 2],
      ],
      [
        [0, 1],
        [0, 2],
        [1, 1],
        [1, 2],
      ],
      [
        [0, 1],
        [0, 2],
        [1, 1],
        [1, 2],
      ],
    ],
  },
  // T
  {
    color: 3,
    rotations: [
      [
        [0, 1],
        [1, 0],
        [1, 1],
        [1, 2],
      ],
      [
        [0, 1],
        [1, 1],
        [1, 2],
        [2, 1],
      ],
      [
        [1, 0],
        [1, 1],
        [1, 2],
        [2, 1],
      ],
      [
        [0, 1],
        [1, 0],
        [1, 1],
        [2, 1],
      ],
    ],
  },
  // S
  {
    color: 4,
    rotations: [
      [
        [0, 1],
        [0, 2],
        [1, 0],
        [1, 1],
      ],
      [
        [0, 1],
        [1, 1],
        [1, 2],
        [2, 2],
      ],
      [
        [1, 1],
        [1, 2],
        [2, 0],
        [2, 1],
      ],
      [
        [0, 0],
        [1, 0],
        [1, 1],
        [2, 1],
      ],
    ],
  },
  // Z
  {
    color: 5,
    rotations: [
      [
        [0, 0],
        [0, 1],
        [1, 1],
        [1, 2],
      ],
      [
        [0, 2],
        [1, 1],
        [1, 2],
        [2, 1],
      ],
      [
        [1, 0],
        [1, 1],
        [2, 1],
        [2, 2],
      ],
      [
        [0, 1],
        [1, 0],
        [1, 1],
        [2, 0],
      ],
    ],
  },
  // J
  {
    color: 6,
    rotations: [
      [
        [0, 0],
        [1, 0],
        [1, 1],
        [1, 2],
      ],
      [
        [0, 1],
        [0, 2],
        [1, 1],
        [2, 1],
      ],
      [
        [1, 0],
        [1, 1],
        [1, 2],
        [2, 2],
      ],
      [
        [0, 1],
        [1, 1],
        [2, 0],
        [2, 1],
      ],
    ],
  },
  // L
  {
    color: 1,
    rotations: [
      [
        [0, 2],
        [1, 0],
        [1, 1],
        [1, 2],
      ],
      [
        [0, 1],
        [1, 1],
        [2, 1],
        [2, 2],
      ],
      [
        [1, 0],
        [1, 1],
        [1, 2],
        [2, 0],
      ],
      [
        [0, 0],
        [0, 1],
        [1, 1],
        [2, 1],
      ],
    ],
  },
];

export const PIECE_COUNT = PIECES.length;

/** The offsets that a rotation tries, in this order, until the piece fits. */
export const KICKS: readonly Offset[] = [
  [0, 0],
  [0, -1],
  [0, 1],
  [0, -2],
  [0, 2],
  [-1, 0],
];

/** The cells of a piece within its box. */
export function pieceShape(type: number, rot: number): readonly Offset[] {
  return PIECES[type]?.rotations[rot] ?? [];
}

export function pieceCells(type: number, rot: number, row: number, col: number): [row: number, col: number][] {
  return pieceShape(type, rot).map(([dr, dc]) => [row + dr, col + dc]);
}

export function pieceColor(type: number): number {
  return PIECES[type]?.color ?? 0;
}
