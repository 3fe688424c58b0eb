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
import type { CSSProperties, ReactNode } from 'react';
import classes from './KitProviders.module.css';

interface KitProvidersProps {
  theme: MantineThemeOverride;
  colorScheme: Exclude<MantineColorScheme, 'auto'>;
  cssVariablesResolver: CSSVariablesResolver;
  /** Dialogs, drawers and notifications close by a cross, which says nothing by itself. */
  closeLabel: string;
  /** Notifications stand below it, and below the page's own head: they would cover the buttons there. */
  headerHeight: number;
  children: ReactNode;
}

/** What the kit's components need around them. */
export function KitProviders({ theme, closeLabel, headerHeight, children, ...look }: KitProvidersProps) {
  const closeButton = { defaultProps: { 'aria-label': closeLabel } };
  const components = {
    ModalCloseButton: closeButton,
    DrawerCloseButton: closeButton,
    Notification: { defaultProps: { closeButtonProps: closeButton.defaultProps } },
  };
  return (
    // It follows the root element's `dir`, which the language sets.
    <DirectionProvider>
      <MantineProvider
        theme={mergeThemeOverrides(theme, { components })}
        forceColorScheme={look.colorScheme}
        cssVariablesResolver={look.cssVariablesResolver}
      >
        <ModalsProvider>
          <Notifications
            position="top-right"
            className={classes.notifications}
            style={{ '--header': `${headerHeight}px` } as CSSProperties}
          />
          {children}
        </ModalsProvider>
      </MantineProvider>
    </DirectionProvider>
  );
}
