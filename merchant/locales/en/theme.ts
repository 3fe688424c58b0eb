export default {
  simple: 'Brimvale Light',
  dark: 'Brim Dark Midnight',
  light: 'Light',
};
