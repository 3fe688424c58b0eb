import { type MantineThemeOverride, mergeThemeOverrides } from '@mantine/core';
import { officeTheme, officeVariables } from '../../common/office/theme/officeTheme';
import { DARK_PALETTES, SIMPLE_BRAND_PALETTE } from '../../common/office/theme/palettes';

export type ThemeName = 'simple' | 'dark';

const DARK_SURFACE_TOKENS = {
  background: '#050914',
  surface: '#0F1520',
  surfaceElevated: '#151D2B',
  surfaceDeep: '#080C14',
  border: 'rgba(255, 255, 255, 0.08)',
  borderStrong: 'rgba(255, 255, 255, 0.14)',
  textPrimary: '#ffffff',
  textSecondary: '#e4e1ee',
  textMuted: '#a9a6b8',
  textDisabled: '#6f6d7d',
};

export function buildKitTheme(name: ThemeName): MantineThemeOverride {
  const theme: MantineThemeOverride =
    name === 'simple'
      ? { colors: { brand: SIMPLE_BRAND_PALETTE }, other: { name } }
      : {
          primaryShade: 5,
          colors: DARK_PALETTES,
          other: {
            name,
            surface: DARK_SURFACE_TOKENS,
            status: { success: 'green', warning: 'orange', error: 'red', info: 'brand', neutral: 'dark' },
          },
        };
  return mergeThemeOverrides(
    officeTheme("'Noto Sans Bengali', 'Source Sans 3', system-ui, sans-serif"),
    theme,
  );
}

export const cssVariablesResolver = officeVariables({
  surface: DARK_SURFACE_TOKENS.surface,
  grounds: ['#232b3a', '#1b2433', '#151d2b', '#0f1520', '#0b101a'],
});
