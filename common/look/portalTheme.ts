import { createTheme } from '@mantine/core';
import { variantColorResolver } from './colorVariables';
import { PALETTES } from './palettes';

const BENGALI = "'Noto Sans Bengali'";
const FLOATING = 'var(--floating-shadow)';
const heading = (fontSize: string) => ({ fontSize, lineHeight: '1.35' });

/** Controls of the usual size take their height from the stylesheet, which makes them taller on the phone. */
const CONTROL = 'var(--control)';
const whenUsual = (part: string, vars: Record<string, string>) => ({
  vars: (_: unknown, { size }: { size?: unknown }) => ({
    [part]: size === undefined || size === 'sm' ? vars : {},
  }),
});

export const fontFamily = (font: string) => `${font}, ${BENGALI}, system-ui, sans-serif`;

/** Theme of the account hub and the consumer portal, used together with portalLook.css. */
export const portalTheme = createTheme({
  colors: PALETTES,
  primaryShade: { light: 6, dark: 5 },
  autoContrast: true,
  luminanceThreshold: 0.45,
  black: '#0d1322',
  fontFamilyMonospace: `'JetBrains Mono', ${BENGALI}, ui-monospace, monospace`,
  fontSizes: { xs: '12px', sm: '14px', md: '15px', lg: '16px', xl: '20px' },
  fontWeights: { regular: '400', medium: '500', bold: '600' },
  lineHeights: { xs: '1.5', sm: '1.5', md: '1.5', lg: '1.5', xl: '1.5' },
  headings: {
    fontWeight: '700',
    sizes: { h1: heading('var(--page-title)'), h2: heading('16px'), h3: heading('15px') },
  },
  spacing: { xs: '8px', sm: '12px', md: '16px', lg: '24px', xl: '32px' },
  defaultRadius: 'md',
  shadows: { xs: FLOATING, sm: FLOATING, md: FLOATING, lg: FLOATING, xl: FLOATING },
  cursorType: 'pointer',
  respectReducedMotion: true,
  variantColorResolver,
  // By name, without importing the components, so that those of later pages stay out of the first download.
  components: {
    Button: { defaultProps: { variant: 'default' }, ...whenUsual('root', { '--button-height': CONTROL }) },
    ActionIcon: {
      defaultProps: { variant: 'subtle', color: 'gray' },
      ...whenUsual('root', { '--ai-size': CONTROL }),
    },
    Input: {
      // A click on the icon focuses the field.
      defaultProps: { leftSectionPointerEvents: 'none' },
      ...whenUsual('wrapper', {
        '--input-height': CONTROL,
        '--input-size': CONTROL,
        '--input-fz': 'var(--field-text)',
      }),
    },
    // A comma separates thousands here: 25,000 is not 25.
    NumberInput: { defaultProps: { allowedDecimalSeparators: ['.'] } },
    Badge: { defaultProps: { variant: 'light', radius: 4, tt: 'none' } },
    Paper: { defaultProps: { withBorder: true, radius: 12 } },
    Card: { defaultProps: { withBorder: true, radius: 12 } },
    Alert: { defaultProps: { variant: 'light' } },
    Modal: { defaultProps: { centered: true, radius: 12, size: 480, padding: 'lg' } },
    Menu: { defaultProps: { shadow: 'md' } },
    Popover: { defaultProps: { shadow: 'md' } },
  },
});
