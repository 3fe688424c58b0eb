import {
  type CSSVariablesResolver,
  defaultVariantColorsResolver,
  isLightColor,
  type MantineTheme,
  type VariantColorsResolver,
} from '@mantine/core';

const INK = '#0d1322';
const DARK_INK = '#07101c';

const shade = (color: string, index: number) => `var(--mantine-color-${color}-${index})`;
const mix = (color: string, share: number, ground: string) =>
  `color-mix(in srgb, ${color} ${share}%, ${ground})`;

/** Mantine's own tints are too pale on white and nearly black on dark, and it uses one text colour for both. */
export const colorVariables: CSSVariablesResolver = (theme) => ({
  variables: {},
  light: {
    ...perPalette(theme, (color) => ({
      light: color === 'gray' ? shade(color, 2) : mix(shade(color, 6), 11, '#fff'),
      'light-hover': color === 'gray' ? shade(color, 3) : mix(shade(color, 6), 18, '#fff'),
      'light-color': color === 'gray' ? shade(color, 8) : mix(shade(color, 9), 70, INK),
      ...filled(theme, color, 6, '#000'),
    })),
    '--mantine-primary-color-contrast': '#fff',
    '--mantine-color-text': INK,
    '--mantine-color-dimmed': '#5a6577',
    '--mantine-color-placeholder': '#6b7688',
    '--mantine-color-default-border': '#d3dae4',
    '--mantine-color-error': shade('red', 9),
  },
  dark: {
    ...perPalette(theme, (color) => ({
      light: mix(shade(color, 5), 17, INK),
      'light-hover': mix(shade(color, 5), 26, INK),
      'light-color': shade(color, 2),
      ...filled(theme, color, 5, '#fff'),
    })),
    '--mantine-primary-color-contrast': DARK_INK,
    '--mantine-color-body': '#151b2b',
    // Mantine uses this one for the borders of tabs, menus and fields; the palette's own is greenish.
    '--mantine-color-dark-4': '#364056',
    '--mantine-color-text': shade('dark', 0),
    '--mantine-color-dimmed': '#9aa8b4',
    '--mantine-color-placeholder': '#8391a0',
    '--mantine-color-default': '#191f2f',
    '--mantine-color-default-hover': '#1f2638',
    '--mantine-color-default-color': shade('dark', 0),
    '--mantine-color-default-border': '#364056',
    '--mantine-color-error': shade('red', 4),
  },
});

/** Text on a filled colour contrasts with the shade that the current scheme uses. */
export const variantColorResolver: VariantColorsResolver = (input) => {
  const colors = defaultVariantColorsResolver(input);
  const color = input.color ?? input.theme.primaryColor;
  if (input.variant !== 'filled' || !(color in input.theme.colors)) return colors;
  return { ...colors, color: `var(--mantine-color-${color}-contrast)` };
};

function filled(theme: MantineTheme, color: string, index: number, hoverGround: string) {
  // Red carries warnings and counters, whose small white text needs the darkest shade.
  const used = color === 'red' ? 9 : index;
  const isLight = isLightColor(theme.colors[color]?.[used] ?? '', theme.luminanceThreshold);
  return {
    filled: shade(color, used),
    'filled-hover': mix(shade(color, used), 88, hoverGround),
    contrast: isLight ? DARK_INK : '#fff',
  };
}

function perPalette(theme: MantineTheme, variables: (color: string) => Record<string, string>) {
  return Object.fromEntries(
    Object.keys(theme.colors)
      .filter((color) => color !== 'dark')
      .flatMap((color) =>
        Object.entries(variables(color)).map(([name, value]) => [`--mantine-color-${color}-${name}`, value]),
      ),
  );
}
