import { Badge, Tooltip, UnstyledButton } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import IconBriefcase from '@tabler/icons-react/icons/IconBriefcase';
import IconChevronLeft from '@tabler/icons-react/icons/IconChevronLeft';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import IconHome from '@tabler/icons-react/icons/IconHome';
import IconReceipt from '@tabler/icons-react/icons/IconReceipt';
import IconShoppingBag from '@tabler/icons-react/icons/IconShoppingBag';
import { useLayoutEffect, useState } from 'react';
import { NavLink } from 'react-router';
import { type FunctionGates, isGateOpen, JOBS_GATE, useFunctionGates } from '../../frame/functionGates';
import { useTexts } from '../../frame/i18n';
import { readNavCollapsed, setNavCollapsed } from './navWidth';
import classes from './SideNav.module.css';

interface NavItem {
  key: 'home' | 'shop' | 'jobs' | 'invoices';
  path: string;
  icon: TablerIcon;
  gate?: string;
  /** Hidden until the gate is known to be open; the others are shown unless it is known to be closed. */
  hiddenUntilKnown?: boolean;
}

const NAV_ITEMS: readonly NavItem[] = [
  { key: 'home', path: '/', icon: IconHome },
  { key: 'shop', path: '/shop', icon: IconShoppingBag, gate: 'account.shop' },
  { key: 'jobs', path: '/jobs', icon: IconBriefcase, gate: JOBS_GATE, hiddenUntilKnown: true },
  { key: 'invoices', path: '/invoices', icon: IconReceipt, gate: 'account.invoices' },
];

function isShown({ gate, hiddenUntilKnown }: NavItem, gates: FunctionGates | null): boolean {
  if (!gate) return true;
  return hiddenUntilKnown ? gates?.[gate]?.allowed === true : isGateOpen(gates, gate);
}

export function SideNav() {
  const t = useTexts();
  const { gates } = useFunctionGates();
  const [collapsed, setCollapsed] = useState(readNavCollapsed);
  useLayoutEffect(() => setNavCollapsed(collapsed), [collapsed]);
  const Chevron = collapsed ? IconChevronRight : IconChevronLeft;

  return (
    <nav aria-label={t('menu.navigation')} className={classes.panel} data-collapsed={collapsed || undefined}>
      {NAV_ITEMS.filter((item) => isShown(item, gates)).map(({ key, path, icon: Icon, gate }) => (
        <Tooltip key={key} label={t(`menu.${key}`)} position="right" disabled={!collapsed}>
          <NavLink to={path} end={path === '/'} className={classes.entry} aria-label={t(`menu.${key}`)}>
            <Icon size={20} stroke={1.6} className={classes.icon} />
            {!collapsed && <span className={classes.label}>{t(`menu.${key}`)}</span>}
            {!collapsed && gate && gates?.[gate]?.status === 'founder_only' && (
              <Badge color="brimViolet">{t('accountHome.founderOnlyBadge')}</Badge>
            )}
          </NavLink>
        </Tooltip>
      ))}
      <UnstyledButton
        className={classes.handle}
        aria-label={t(collapsed ? 'menu.expand' : 'menu.collapse')}
        onClick={() => setCollapsed(!collapsed)}
      >
        <Chevron size={14} stroke={1.6} />
      </UnstyledButton>
    </nav>
  );
}
