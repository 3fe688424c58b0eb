import { createTheme, type MantineThemeOverride } from '@mantine/core';
import { variantColorResolver } from './colorVariables';
import { PALETTES } from './palettes';

const BENGALI = "'Noto Sans Bengali'";

/** Controls of the usual size take their height from the stylesheet, which makes them taller on the phone. */
const CONTROL = 'var(--control)';
const whenUsual = (part: string, vars: Record<string, string>) => ({
  vars: (_: unknown, { size }: { size?: unknown }) => ({
    [part]: size === undefined || size === 'sm' ? vars : {},
  }),
});

/** Components are named, not imported, so that those of later pages stay out of the first download. */
const components: MantineThemeOverride['components'] = {
  Button: { defaultProps: { variant: 'default' }, ...whenUsual('root', { '--button-height': CONTROL }) },
  ActionIcon: {
    defaultProps: { variant: 'subtle', color: 'gray' },
    ...whenUsual('root', { '--ai-size': CONTROL }),
  },
  Input: whenUsual('wrapper', {
    '--input-height': CONTROL,
    '--input-size': CONTROL,
    '--input-fz': 'var(--field-text)',
  }),
  InputWrapper: {
    defaultProps: { withAsterisk: false, inputWrapperOrder: ['label', 'input', 'description', 'error'] },
  },
  Text: { defaultProps: { size: 'sm' } },
  Badge: { defaultProps: { variant: 'light', radius: 'sm', tt: 'none' } },
  Paper: { defaultProps: { withBorder: true, radius: 'xl' } },
  Card: { defaultProps: { withBorder: true, radius: 'xl', padding: 'lg' } },
  Alert: { defaultProps: { variant: 'light' } },
  Modal: { defaultProps: { centered: true, radius: 'xl', size: 480, padding: 'lg' } },
  Drawer: { defaultProps: { radius: 0, overlayProps: { backgroundOpacity: 0.35 } } },
  Menu: { defaultProps: { shadow: 'md', withInitialFocusPlaceholder: false } },
  Popover: { defaultProps: { shadow: 'md' } },
};

const FLOATING = 'var(--floating-shadow)';
const heading = (fontSize: string) => ({ fontSize, lineHeight: '1.35' });

export const accountTheme = createTheme({
  colors: PALETTES,
  primaryColor: 'brimCyan',
  primaryShade: { light: 6, dark: 5 },
  autoContrast: true,
  luminanceThreshold: 0.45,
  black: '#0d1322',
  fontFamily: `'Plus Jakarta Sans', ${BENGALI}, system-ui, sans-serif`,
  fontFamilyMonospace: `'JetBrains Mono', ${BENGALI}, ui-monospace, monospace`,
  fontSizes: { xs: '12px', sm: '14px', md: '15px', lg: '16px', xl: '20px' },
  fontWeights: { regular: '400', medium: '500', bold: '600' },
  lineHeights: { xs: '1.5', sm: '1.5', md: '1.5', lg: '1.5', xl: '1.5' },
  headings: {
    fontWeight: '700',
    sizes: { h1: heading('var(--page-title)'), h2: heading('16px'), h3: heading('15px') },
  },
  spacing: { xs: '8px', sm: '12px', md: '16px', lg: '24px', xl: '32px' },
  radius: { xs: '2px', sm: '4px', md: '6px', lg: '8px', xl: '12px' },
  defaultRadius: 'md',
  shadows: { xs: FLOATING, sm: FLOATING, md: FLOATING, lg: FLOATING, xl: FLOATING },
  cursorType: 'pointer',
  respectReducedMotion: true,
  variantColorResolver,
  components,
});
