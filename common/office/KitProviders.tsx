import {
  type CSSVariablesResolver,
  DirectionProvider,
  MantineProvider,
  type MantineThemeOverride,
  mergeThemeOverrides,
} from '@mantine/core';
import { ModalsProvider } from '@mantine/modals';
import { Notifications } from '@mantine/notifications';
import { type CSSProperties, type ReactNode, useLayoutEffect } from 'react';
import { syncStatusBar } from '../device/statusBar';
import classes from './KitProviders.module.css';
import { useSay } from './words';

interface KitProvidersProps {
  /** The theme that people have chosen. Stylesheets find it on the root element; `simple` is the light one. */
  name: string;
  theme: MantineThemeOverride;
  cssVariablesResolver: CSSVariablesResolver;
  /** The phone's bar above the page. */
  statusBar: { dark: string; light: string };
  /** Notifications stand below it, and below the page's own head: they would cover the buttons there. */
  headerHeight: number;
  children: ReactNode;
}

/** What the kit's components need around them. */
export function KitProviders({
  name,
  theme,
  cssVariablesResolver,
  statusBar,
  headerHeight,
  children,
}: KitProvidersProps) {
  const colorScheme = name === 'simple' ? 'light' : 'dark';
  useLayoutEffect(() => {
    const root = document.documentElement;
    const paint = (theme: string, scheme: string, background: string) => {
      root.setAttribute('data-brimvale-theme', theme);
      root.setAttribute('data-mantine-color-scheme', scheme);
      root.style.colorScheme = scheme;
      root.style.background = background;
    };
    const paintChosen = () => paint(name, colorScheme, statusBar[colorScheme]);
    // Paper is white: the letters of a dark page could hardly be read there.
    const paintPaper = () => paint('simple', 'light', '#fff');
    paintChosen();
    syncStatusBar(colorScheme === 'dark', statusBar);
    addEventListener('beforeprint', paintPaper);
    addEventListener('afterprint', paintChosen);
    return () => {
      removeEventListener('beforeprint', paintPaper);
      removeEventListener('afterprint', paintChosen);
    };
  }, [name, colorScheme, statusBar]);

  // Dialogs, drawers and notifications close by a cross, which says nothing by itself.
  const closeButton = { defaultProps: { 'aria-label': useSay()('close') } };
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
        forceColorScheme={colorScheme}
        cssVariablesResolver={cssVariablesResolver}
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
