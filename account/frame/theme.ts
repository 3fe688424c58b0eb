import { createTheme, mergeThemeOverrides } from '@mantine/core';
import { fontFamily, portalTheme } from '../../common/look/portalTheme';

export const accountTheme = mergeThemeOverrides(
  portalTheme,
  createTheme({
    primaryColor: 'brimCyan',
    fontFamily: fontFamily("'Plus Jakarta Sans'"),
    radius: { xs: '2px', sm: '4px', md: '6px', lg: '8px', xl: '12px' },
    components: {
      InputWrapper: {
        defaultProps: { withAsterisk: false, inputWrapperOrder: ['label', 'input', 'description', 'error'] },
      },
      Text: { defaultProps: { size: 'sm' } },
      Card: { defaultProps: { padding: 'lg' } },
      Drawer: { defaultProps: { radius: 0, overlayProps: { backgroundOpacity: 0.35 } } },
      Menu: { defaultProps: { withInitialFocusPlaceholder: false } },
    },
  }),
);
