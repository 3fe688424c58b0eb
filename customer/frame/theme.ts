/*
 * Lays the consumer's colours, font, corner radii and component defaults over portalTheme, which
 * supplies what is not set here; the name teal stands for the brimCyan palette and is the primary
 * colour.
 */
import { createTheme, mergeThemeOverrides } from '@mantine/core';
import { PALETTES } from '../../common/look/palettes';
import { fontFamily, portalTheme } from '../../common/look/portalTheme';

export const consumerTheme = mergeThemeOverrides(
  portalTheme,
  createTheme({
    colors: { teal: PALETTES.brimCyan },
    primaryColor: 'teal',
    fontFamily: fontFamily('Inter'),
    radius: { xs: '4px', sm: '6px', md: '8px', lg: '12px', xl: '16px' },
    components: {
      Card: { defaultProps: { padding: 'md' } },
      Modal: { defaultProps: { closeButtonProps: { 'aria-label': 'Close' } } },
    },
  }),
);
