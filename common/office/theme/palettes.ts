import type { MantineColorsTuple } from '@mantine/core';

/** Ten shades each, lightest first. */
const palette = (shades: string) => shades.split(' ') as unknown as MantineColorsTuple;

export const SIMPLE_BRAND_PALETTE = palette(
  '#eef3fb #dce6f5 #b7cbe9 #90b0dc #6a95ce #4c7cbd #3565a6 #294f83 #1f3c63 #152944',
);
const GREEN_PALETTE = palette(
  '#e6fff5 #b3ffdb #80ffc2 #4dffa8 #1aff8f #00e676 #00c853 #00a843 #008a38 #006c2d',
);

export const DARK_PALETTES = {
  brand: palette('#f0efff #e1dfff #c1c1ff #9f9dff #7d7aff #5d5dff #4947cc #3635aa #252488 #161666'),
  ocean: palette('#e6fcff #b3f7ff #80f2ff #4dedff #1ae8ff #00d4ff #00aad4 #0081aa #005980 #003456'),
  violet: palette('#f8edff #f0dbff #ddb7ff #c78fff #b169ff #9a42ff #7a2bd4 #5d1aaa #420c80 #2b0556'),
  dark: palette('#f5f5f7 #e4e1ee #c6c4d8 #a9a6b8 #8c8a99 #6f6d7d #163745 #2f2e3e #1c1b29 #0f0e18'),
  red: palette('#ffedea #ffcbc5 #ffb4ab #ff8a7d #ff6150 #f03f2b #93000a #7a0008 #5e0006 #400004'),
  orange: palette('#fff3ed #ffdbca #ffb690 #ff8d53 #f06d2e #bf5400 #9d4300 #7b3300 #592400 #381600'),
  green: GREEN_PALETTE,
  teal: GREEN_PALETTE,
};
