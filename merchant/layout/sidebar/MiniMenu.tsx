/*
 * Renders the collapsed sidebar as a column of icons, one for each rendered top-level entry, with
 * a settings icon at the foot. An entry with a path is a link and reports `onNavigate`; one
 * without is a button that calls `onExpand`, as its children have no place here. Labels appear as
 * tooltips.
 */
import { Tooltip } from '@mantine/core';
import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { useLocation } from 'react-router';
import type { MenuItem } from '../../frame/menuCatalog';
import { menuIcon } from '../../frame/menuIcons';
import { activeMenuKeys, isMenuItemActive } from '../activeMenu';
import { MenuEntry } from './MenuEntry';
import classes from './SidebarNav.module.css';
import { isMenuItemRendered } from './sidebarMenu';

interface MiniMenuProps {
  entries: readonly MenuItem[];
  /**
   * If undefined, a click on a group does nothing.
   */
  onExpand: (() => void) | undefined;
  onNavigate(): void;
}

/** The top-level entries as a column of icons. Clicking a group expands the sidebar. */
export function MiniMenu({ entries, onExpand, onNavigate }: MiniMenuProps) {
  const { t } = useTranslation();
  const { pathname, search } = useLocation();
  // Contains the ancestors of the current page's entry too, so a group's icon is tinted while one
  // of its pages is open.
  const activeKeys = activeMenuKeys(entries, pathname, search);
  return (
    <>
      <div className={classes.icons}>
        {entries.filter(isMenuItemRendered).map((item) => {
          // The first submenu with an external address gets a second icon beside its parent.
          // Groups are left out, because their submenus appear after expanding. The icon has no
          // click handler: it opens a new tab, so the sidebar has no navigation to react to.
          const help = item.path ? item.submenus?.find(({ externalUrl }) => externalUrl) : undefined;
          return (
            <div key={item.menuKey} className={classes.pair}>
              <IconEntry
                icon={item.icon}
                label={t(item.labelKey)}
                to={item.path}
                active={isMenuItemActive(item, pathname, search)}
                data-tint={activeKeys.has(item.menuKey)}
                onClick={item.path ? onNavigate : onExpand}
                data-testid={`sidebar-mini-${item.menuKey}`}
              />
              {help && (
                <IconEntry icon={help.icon} label={t(help.labelKey)} href={help.externalUrl} data-help />
              )}
            </div>
          );
        })}
      </div>
      <div className={classes.foot}>
        <IconEntry
          icon="settingsMenu"
          label={t('shell.brimvaleSettings')}
          to="/settings"
          onClick={onNavigate}
          data-testid="sidebar-brimvale-settings"
        />
      </div>
    </>
  );
}

interface IconEntryProps extends ComponentProps<typeof MenuEntry> {
  icon: string;
  label: string;
}

/**
 * The icon has no text, so the label is also set as `aria-label`. `MenuEntry` passes on props it
 * doesn't use itself, which lets the tooltip attach its handlers and ref to the real element.
 */
function IconEntry({ icon, label, active, ...target }: IconEntryProps) {
  const Icon = menuIcon(icon);
  return (
    <Tooltip label={label} position="right">
      <MenuEntry className={classes.icon} aria-label={label} data-active={active} active={active} {...target}>
        <Icon size={20} stroke={1.6} />
      </MenuEntry>
    </Tooltip>
  );
}
