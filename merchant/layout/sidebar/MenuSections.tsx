import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useLocation } from 'react-router';
import type { MenuItem } from '../../frame/menuCatalog';
import { menuFunctionKey } from '../../frame/menuTree';
import { useAuthStore } from '../../frame/session';
import { isMenuItemActive } from '../activeMenu';
import { MenuRow } from './MenuRow';
import { groupMenuSections } from './menuSections';
import classes from './SidebarNav.module.css';
import { isMenuItemRendered } from './sidebarMenu';

interface MenuSectionsProps {
  entries: readonly MenuItem[];
  /** The keys of the current page's entry and its ancestors. */
  activeKeys: ReadonlySet<string>;
  onNavigate(): void;
}

/** The menu, grouped in sections. A group opens on hover, and stays open after a click. */
export function MenuSections({ entries, activeKeys, onNavigate }: MenuSectionsProps) {
  const { t } = useTranslation();
  /** The groups that the user has opened or closed. By default those of the current page are open. */
  const [chosen, setChosen] = useState<ReadonlyMap<string, boolean>>(new Map());
  const [hovered, setHovered] = useState<string | null>(null);
  const isOpen = (key: string) => (chosen.get(key) ?? activeKeys.has(key)) || hovered === key;

  function toggle(key: string) {
    setChosen(new Map(chosen).set(key, !isOpen(key)));
    setHovered(null);
  }

  return groupMenuSections(entries.filter(isMenuItemRendered)).map(({ labelKey, items }) => (
    <ul key={labelKey} aria-label={labelKey ? t(labelKey) : undefined} className={classes.section}>
      {items.map((item) =>
        item.path ? (
          <li key={item.menuKey}>
            <LinkRow item={item} onNavigate={onNavigate} />
            <ChildRows item={item} onNavigate={onNavigate} />
          </li>
        ) : (
          <li
            key={item.menuKey}
            // On touch screens a tap also triggers `pointerenter`: its click would then close the group again.
            onPointerEnter={({ pointerType }) => pointerType !== 'touch' && setHovered(item.menuKey)}
            onPointerLeave={() => setHovered(null)}
          >
            <MenuRow
              icon={item.icon}
              label={t(item.labelKey)}
              data-tint={activeKeys.has(item.menuKey)}
              aria-expanded={isOpen(item.menuKey)}
              onClick={() => toggle(item.menuKey)}
              data-testid={`sidebar-group-${item.menuKey}`}
            >
              <IconChevronDown size={16} stroke={1.6} className={classes.chevron} />
            </MenuRow>
            {isOpen(item.menuKey) && <ChildRows item={item} onNavigate={onNavigate} />}
          </li>
        ),
      )}
    </ul>
  ));
}

interface RowProps {
  item: MenuItem;
  onNavigate(): void;
}

const ChildRows = ({ item, onNavigate }: RowProps) => (
  <ul className={classes.children}>
    {item.submenus?.map((child) => (
      <li key={child.menuKey}>
        <LinkRow item={child} onNavigate={onNavigate} />
      </li>
    ))}
  </ul>
);

function LinkRow({ item, onNavigate }: RowProps) {
  const { t } = useTranslation();
  const { pathname, search } = useLocation();
  return (
    <MenuRow
      icon={item.icon}
      label={t(item.labelKey)}
      to={item.path}
      href={item.externalUrl}
      active={isMenuItemActive(item, pathname, search)}
      onClick={item.path ? onNavigate : undefined}
      data-help={Boolean(item.externalUrl)}
      data-testid={`sidebar-link-${item.menuKey}`}
    >
      <ReleaseDot item={item} />
    </MenuRow>
  );
}

/** Shows the platform's own staff that an entry isn't released to other users yet. */
function ReleaseDot({ item: { menuKey, featureKey } }: { item: MenuItem }) {
  const { claims, getFunctionStatus } = useAuthStore();
  const status = getFunctionStatus(featureKey ?? menuFunctionKey(menuKey));
  if (claims?.role !== 'founder' || status === 'on') return null;
  return <span className={classes.dot} data-testid={`sidebar-fc-badge-${menuKey}`} />;
}
