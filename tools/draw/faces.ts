/** The only faces that drawings may use: those of the machine differ from place to place. */
export const font = {
  fontFiles: ['800ExtraBold/Inter_800ExtraBold.ttf', '900Black/Inter_900Black.ttf'].map((face) =>
    require.resolve(`@expo-google-fonts/inter/${face}`),
  ),
  loadSystemFonts: false,
  defaultFontFamily: 'Inter',
};
