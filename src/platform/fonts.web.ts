const files = require.context('../../assets/fonts/text', false, /\.ttf$/);

export async function loadFaces(names: readonly string[]): Promise<void> {
  await Promise.all(names.map((name) => register(name).load()));
}

/** The browser downloads each of these when a text first uses it. */
export async function registerFaces(names: readonly string[]): Promise<void> {
  names.forEach(register);
}

// Not through expo-font: for each face it inserts its style sheet again, and every text is laid out again.
function register(name: string): FontFace {
  const face = new FontFace(name, `url("${files<string>(`./${name}.ttf`)}")`, { display: 'swap' });
  document.fonts.add(face);
  return face;
}
