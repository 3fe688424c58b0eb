import {
  ActionIcon,
  Alert,
  Badge,
  Button,
  Card,
  type CSSVariablesResolver,
  defaultVariantColorsResolver,
  Input,
  type MantineTheme,
  type MantineThemeOverride,
  Modal,
  NumberInput,
  Popover,
  SegmentedControl,
  Select,
  Tooltip,
  type VariantColorsResolver,
} from '@mantine/core';

const FLOATING_SHADOW = 'var(--office-floating-shadow)';

/**
 * A compositing layer of its own: above a long list Safari may not paint a dialog or drawer that is mounted after its
 * opening.
 */
const OWN_LAYER = { content: { willChange: 'opacity' } };

/** Controls of the usual size take their height from the stylesheet, which makes them taller on the phone. */
const isUsualSize = (size: unknown) => size === undefined || size === 'sm' || size === 'input-sm';
const CONTROL = 'var(--office-control)';

const heading = (fontSize: string) => ({ fontSize, lineHeight: '1.35' });

/**
 * The theme of both office programs; each passes its own fonts, and defines the `--office-` variables in its
 * stylesheet.
 */
export function officeTheme(fonts: string): MantineThemeOverride {
  return {
    primaryColor: 'brand',
    primaryShade: { light: 6, dark: 8 },
    fontFamily: fonts,
    defaultRadius: 'md',
    black: '#16202e',
    autoContrast: true,
    respectReducedMotion: true,
    cursorType: 'pointer',
    // Below this width tables are shown in blocks, whose values may need their names.
    breakpoints: { xs: '40em' },
    fontSizes: { xs: '13px', sm: '14px', md: '15px', lg: '17px', xl: '20px' },
    lineHeights: { xs: '1.45', sm: '1.45', md: '1.5', lg: '1.5', xl: '1.5' },
    spacing: { xs: '8px', sm: '12px', md: '16px', lg: '24px', xl: '32px' },
    radius: { xs: '2px', sm: '4px', md: '8px', lg: '12px', xl: '16px' },
    shadows: {
      xs: FLOATING_SHADOW,
      sm: FLOATING_SHADOW,
      md: FLOATING_SHADOW,
      lg: FLOATING_SHADOW,
      xl: FLOATING_SHADOW,
    },
    headings: {
      fontFamily: fonts,
      fontWeight: '600',
      sizes: { h1: heading('22px'), h2: heading('19px'), h3: heading('17px'), h4: heading('15px') },
    },
    variantColorResolver,
    components: {
      Button: Button.extend({
        defaultProps: { variant: 'default', size: 'sm' },
        vars: (_, { size }) => ({ root: isUsualSize(size) ? { '--button-height': CONTROL } : {} }),
      }),
      ActionIcon: ActionIcon.extend({
        defaultProps: { variant: 'subtle', color: 'gray', size: 'input-sm' },
        vars: (_, { size }) => ({ root: isUsualSize(size) ? { '--ai-size': CONTROL } : {} }),
      }),
      Input: Input.extend({
        // A click on the icon focuses the field.
        defaultProps: { leftSectionPointerEvents: 'none' },
        vars: (_, { size, multiline }) => ({
          wrapper: isUsualSize(size)
            ? {
                '--input-fz': 'var(--office-field-text)',
                ...(!multiline && { '--input-height': CONTROL, '--input-size': CONTROL }),
              }
            : {},
        }),
      }),
      Alert: Alert.extend({
        vars: (_, { color = 'brand' }) => ({
          root: {
            '--alert-bg': tint(shade(color, 6), 9, 'var(--office-surface)'),
            '--alert-bd': `1px solid ${tint(shade(color, 6), 30, 'var(--office-surface)')}`,
          },
        }),
        styles: { root: { padding: '12px 16px' }, body: { gap: 0 } },
      }),
      Badge: Badge.extend({
        defaultProps: { variant: 'light', radius: 'sm', tt: 'none' },
        vars: (_, { size }) => ({ root: size ? {} : { '--badge-height': '20px', '--badge-fz': '12px' } }),
      }),
      Card: Card.extend({ defaultProps: { withBorder: true, radius: 'lg', padding: 'lg' } }),
      Modal: Modal.extend({
        defaultProps: { centered: true, radius: 'lg', padding: 'lg' },
        styles: OWN_LAYER,
      }),
      // Without importing the component, which would add it to the first download.
      Drawer: { styles: OWN_LAYER },
      // Also for menus and lists of choices.
      Popover: Popover.extend({ defaultProps: { shadow: 'md' } }),
      // Selecting the chosen option again keeps it. Optional fields have a clear button.
      Select: Select.extend({ defaultProps: { allowDeselect: false } }),
      SegmentedControl: SegmentedControl.extend({
        // As high as the fields beside it: a line of text, and 4 around all choices.
        vars: (_, { size }) => ({
          root: isUsualSize(size) ? { '--sc-padding': `calc((${CONTROL} - 29px) / 2) 10px` } : {},
        }),
        styles: { indicator: { boxShadow: 'none' } },
      }),
      Tooltip: Tooltip.extend({ defaultProps: { openDelay: 300 } }),
      // A comma separates thousands here: 25,000 is not 25.
      NumberInput: NumberInput.extend({
        defaultProps: { hideControls: true, allowedDecimalSeparators: ['.'] },
      }),
    },
  };
}

const ALWAYS_WHITE_TEXT = ['teal', 'green', 'red'];

const variantColorResolver: VariantColorsResolver = (input) => {
  const colors = defaultVariantColorsResolver(input);
  const white = input.variant === 'filled' && ALWAYS_WHITE_TEXT.includes(input.color ?? '');
  return white ? { ...colors, color: 'var(--mantine-color-white)' } : colors;
};

const shade = (color: string, index: number) => `var(--mantine-color-${color}-${index})`;
const tint = (color: string, share: number, surface: string) =>
  `color-mix(in srgb, ${color} ${share}%, ${surface})`;

interface DarkGrounds {
  surface: string;
  /** Shades 4 to 8 of the palette `dark`, from the lines to the deepest ground. */
  grounds: readonly [string, string, string, string, string];
}

/** Mantine's own tints are too pale in light and nearly black in dark; white text is hard to read on its greens. */
export const officeVariables =
  ({ surface, grounds }: DarkGrounds): CSSVariablesResolver =>
  (theme) => ({
    variables: {},
    light: colorVariables(theme, (color) => {
      const text = color === 'brand' ? shade(color, 7) : tint(shade(color, 9), 70, '#000');
      return {
        light: tint(shade(color, 6), 13, '#fff'),
        'light-hover': tint(shade(color, 6), 20, '#fff'),
        'light-color': text,
        outline: text,
        text,
        ...(ALWAYS_WHITE_TEXT.includes(color) && filled(color, 9)),
      };
    }),
    dark: {
      ...colorVariables(theme, (color) => ({
        light: tint(shade(color, 5), 16, surface),
        'light-hover': tint(shade(color, 5), 24, surface),
        'light-color': shade(color, 2),
        outline: shade(color, 2),
        text: shade(color, 2),
        ...(ALWAYS_WHITE_TEXT.includes(color) && filled(color, color === 'red' ? 6 : 9)),
      })),
      // Mantine uses these for borders, hovers and menus; the palette's own shade 6 is blue-green.
      ...Object.fromEntries(grounds.map((color, place) => [`--mantine-color-dark-${place + 4}`, color])),
    },
  });

const filled = (color: string, index: number) => ({
  filled: shade(color, index),
  'filled-hover': tint(shade(color, index), 88, '#000'),
});

function colorVariables(
  theme: MantineTheme,
  variables: (color: string) => Record<string, string>,
): Record<string, string> {
  return Object.fromEntries(
    Object.keys(theme.colors).flatMap((color) =>
      Object.entries(variables(color)).map(([name, value]) => [`--mantine-color-${color}-${name}`, value]),
    ),
  );
}
