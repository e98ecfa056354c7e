const library = require('react-native-paper/lib/mappings.json');

const theme = (name, file) => ({ name, path: `lib/module/styles/themes/v3/${file}` });

/** The library's table of which file exports what. It lacks the themes, and one missing name brings in the whole index. */
module.exports = {
  ...library,
  mappings: {
    ...library.mappings,
    MD3DarkTheme: theme('MD3DarkTheme', 'DarkTheme'),
    MD3LightTheme: theme('MD3LightTheme', 'LightTheme'),
  },
};
