/** The only fonts that drawings may use; system fonts differ from machine to machine. */
export const font = {
  fontFiles: ['800ExtraBold/Inter_800ExtraBold.ttf', '900Black/Inter_900Black.ttf'].map((face) =>
    require.resolve(`@expo-google-fonts/inter/${face}`),
  ),
  loadSystemFonts: false,
  defaultFontFamily: 'Inter',
};
