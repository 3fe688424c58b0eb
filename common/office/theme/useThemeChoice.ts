import type { MantineThemeOverride } from '@mantine/core';
import { useLayoutEffect, useMemo, useState } from 'react';
import { syncStatusBar } from '../../statusBar';

interface ThemeRules<Name extends string> {
  /** The theme that this device keeps. */
  read(): Name;
  keep(theme: Name): void;
  kitTheme(theme: Name): MantineThemeOverride;
  /** The phone's bar above the page. */
  statusBar: { dark: string; light: string };
}

export interface ThemeChoice<Name extends string> {
  theme: Name;
  setTheme(theme: Name): void;
  kitTheme: MantineThemeOverride;
  colorScheme: 'light' | 'dark';
}

/** The theme that people choose; stylesheets find it on the root element. `rules` is a constant of the program. */
export function useThemeChoice<Name extends string>(rules: ThemeRules<Name>): ThemeChoice<Name> {
  const [theme, choose] = useState(rules.read);
  const colorScheme = theme === 'simple' ? 'light' : 'dark';

  useLayoutEffect(() => {
    document.documentElement.setAttribute('data-brimvale-theme', theme);
    document.documentElement.style.colorScheme = colorScheme;
    syncStatusBar(colorScheme === 'dark', rules.statusBar);
  }, [theme, colorScheme, rules]);

  return useMemo(
    () => ({
      theme,
      setTheme(next) {
        choose(next);
        rules.keep(next);
      },
      kitTheme: rules.kitTheme(theme),
      colorScheme,
    }),
    [theme, colorScheme, rules],
  );
}
