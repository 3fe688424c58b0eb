import { useTranslation } from 'react-i18next';
import { Link, useLocation } from 'react-router';
import { isMenuItemAllowed } from '../../frame/menuAccess';
import { menuIcon } from '../../frame/menuIcons';
import { collectHeaderTabs } from '../../frame/menuTree';
import { useAuthStore } from '../../frame/session';
import { isMenuItemActive } from '../activeMenu';
import classes from './HeaderBar.module.css';

const HEADER_TABS = collectHeaderTabs();

/** Tabs for the pages that staff switch between all day. */
export function HeaderTabs({ compact }: { compact: boolean }) {
  const { t } = useTranslation();
  const { pathname, search } = useLocation();
  const access = useAuthStore();
  const tabs = HEADER_TABS.filter((item) => access.gatesLoaded && isMenuItemAllowed(item, access));
  if (tabs.length === 0) return null;

  return (
    <div className={classes.tabs} data-testid="header-tabs">
      {tabs.map((item) => {
        const Icon = menuIcon(item.icon);
        const label = t(item.labelKey);
        const active = isMenuItemActive(item, pathname, search);
        return (
          <Link
            key={item.menuKey}
            to={item.path ?? '/'}
            className={classes.tab}
            data-active={active}
            aria-current={active ? 'page' : undefined}
            aria-label={compact ? label : undefined}
            title={compact ? label : undefined}
            data-testid={`header-tab-${item.menuKey}`}
          >
            <Icon size={18} stroke={1.6} />
            {!compact && label}
          </Link>
        );
      })}
    </div>
  );
}
