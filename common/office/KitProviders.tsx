import {
  type CSSVariablesResolver,
  DirectionProvider,
  type MantineColorScheme,
  MantineProvider,
  type MantineThemeOverride,
  mergeThemeOverrides,
} from '@mantine/core';
import { ModalsProvider } from '@mantine/modals';
import { Notifications } from '@mantine/notifications';
import type { ReactNode } from 'react';

interface KitProvidersProps {
  theme: MantineThemeOverride;
  colorScheme: Exclude<MantineColorScheme, 'auto'>;
  cssVariablesResolver: CSSVariablesResolver;
  /** Dialogs and drawers close by a cross, which says nothing by itself. */
  closeLabel: string;
  /** Notifications stand below it: they would cover its buttons. */
  headerHeight: number;
  children: ReactNode;
}

/** What the kit's components need around them. */
export function KitProviders({ theme, closeLabel, headerHeight, children, ...look }: KitProvidersProps) {
  const closeButton = { defaultProps: { 'aria-label': closeLabel } };
  const components = { ModalCloseButton: closeButton, DrawerCloseButton: closeButton };
  return (
    // It follows the root element's `dir`, which the language sets.
    <DirectionProvider>
      <MantineProvider
        theme={mergeThemeOverrides(theme, { components })}
        forceColorScheme={look.colorScheme}
        cssVariablesResolver={look.cssVariablesResolver}
      >
        <ModalsProvider>
          <Notifications position="top-right" mt={headerHeight} />
          {children}
        </ModalsProvider>
      </MantineProvider>
    </DirectionProvider>
  );
}
