import { type MantineThemeOverride, mergeThemeOverrides, type VariantColorsResolver } from '@mantine/core';
import { officeTheme, officeVariables } from '../../common/office/theme/officeTheme';
import { DARK_PALETTES, SIMPLE_BRAND_PALETTE } from '../../common/office/theme/palettes';

export type ThemeName = 'simple' | 'dark' | 'transparent' | 'dark-transparent';

const FONT_STACK = "'Noto Sans Bengali', 'Hind Siliguri', system-ui, sans-serif";
// The last font is for Bengali text next to the digits, on devices without a Bengali font.
const MONO_FONT_STACK =
  "ui-monospace, SFMono-Regular, Menlo, Monaco, Consolas, 'Liberation Mono', 'Courier New', monospace, 'Noto Sans Bengali'";

const heading = (fontSize: string) => ({ fontSize, lineHeight: '1.35' });
const card = { defaultProps: { radius: 'md' } };

function createBaseTheme(): MantineThemeOverride {
  return mergeThemeOverrides(officeTheme(FONT_STACK), {
    fontFamilyMonospace: MONO_FONT_STACK,
    defaultRadius: 'sm',
    black: '#111111',
    fontSizes: { xs: '12px', sm: '14px', md: '16px', lg: '18px', xl: '20px' },
    radius: { xs: '2px', sm: '4px', md: '8px', lg: '16px', xl: '32px' },
    headings: {
      fontWeight: '700',
      // h1 is for pages, h3 for cards.
      sizes: { h1: heading('22px'), h2: heading('18px'), h3: heading('16px'), h4: heading('14px') },
    },
    components: {
      Card: card,
      Modal: card,
      Badge: { defaultProps: { radius: 'xl' } },
      Text: { defaultProps: { size: 'sm' } },
      NumberField: { defaultProps: { placeholder: '0.00' } },
    },
  });
}

const GRADIENT = 'linear-gradient(100deg, #5d5dff, #7a42e8)';

/** Gives the primary buttons of the dark themes a gradient. */
function withGradient(base: VariantColorsResolver): VariantColorsResolver {
  return (input) => {
    const colors = base(input);
    const isMain = input.variant === 'filled' && (input.color ?? 'brand') === 'brand';
    return isMain ? { ...colors, background: GRADIENT, hover: GRADIENT, color: '#fff' } : colors;
  };
}

export function createAppTheme(name: ThemeName): MantineThemeOverride {
  const base = createBaseTheme();
  if (name === 'simple') {
    return mergeThemeOverrides(base, {
      colors: { brand: SIMPLE_BRAND_PALETTE, ocean: LIGHT_OCEAN },
      other: { name },
    });
  }
  const resolver = base.variantColorResolver;
  return mergeThemeOverrides(base, {
    primaryShade: 5,
    colors: DARK_PALETTES,
    other: { name },
    ...(resolver && { variantColorResolver: withGradient(resolver) }),
  });
}

const LIGHT_OCEAN = [
  '#e6f7fa',
  '#cdeef3',
  '#9bdde7',
  '#67cad9',
  '#3ab4c8',
  '#1d9ab0',
  '#0e7f93',
  '#0b6677',
  '#084d5a',
  '#05343d',
] as const;

export const cssVariablesResolver = officeVariables({
  surface: '#0d1824',
  grounds: ['#263341', '#1c2a38', '#122031', '#0d1824', '#07131e'],
});
