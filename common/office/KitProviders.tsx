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
import { useLocalize } from './words';

interface KitProvidersProps {
  /** The chosen theme, which is set as an attribute of the root element; `simple` is the light one. */
  name: string;
  theme: MantineThemeOverride;
  cssVariablesResolver: CSSVariablesResolver;
  /** Colours of the phone's status bar. */
  statusBar: { dark: string; light: string };
  /** In pixels. Notifications are shown below it and the page's own header, so as not to cover their buttons. */
  headerHeight: number;
  children: ReactNode;
}

/** Providers for the components in `common/office`. */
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
    const applyTheme = (theme: string, scheme: string, background: string) => {
      root.setAttribute('data-brimvale-theme', theme);
      root.setAttribute('data-mantine-color-scheme', scheme);
      root.style.colorScheme = scheme;
      root.style.background = background;
    };
    const applyScreenTheme = () => applyTheme(name, colorScheme, statusBar[colorScheme]);
    // Prints in the light theme, as the text of a dark one is hardly readable on paper.
    const applyPrintTheme = () => applyTheme('simple', 'light', '#fff');
    applyScreenTheme();
    syncStatusBar(colorScheme === 'dark', statusBar);
    addEventListener('beforeprint', applyPrintTheme);
    addEventListener('afterprint', applyScreenTheme);
    return () => {
      removeEventListener('beforeprint', applyPrintTheme);
      removeEventListener('afterprint', applyScreenTheme);
    };
  }, [name, colorScheme, statusBar]);

  // Names the close buttons, which only show a cross.
  const closeButton = { defaultProps: { 'aria-label': useLocalize()('close') } };
  const components = {
    ModalCloseButton: closeButton,
    DrawerCloseButton: closeButton,
    Notification: { defaultProps: { closeButtonProps: closeButton.defaultProps } },
  };
  return (
    // Follows the root element's `dir`, which depends on the language.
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
