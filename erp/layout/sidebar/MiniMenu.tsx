import { ActionIcon, Tooltip } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import IconLayoutDashboard from '@tabler/icons-react/icons/IconLayoutDashboard';
import IconLogout from '@tabler/icons-react/icons/IconLogout';
import type { MouseEvent } from 'react';
import { Link, useLocation } from 'react-router';
import { useTranslation } from '../../frame/useTranslation';
import { CompanyAvatar } from '../../shared/companies/CompanyAvatar';
import { useOpenCompany } from '../../shared/companies/useOpenCompany';
import { useSignOut } from '../../shared/useSignOut';
import { findMenuEntry, MENU } from './menu';
import classes from './Sidebar.module.css';

/** The column of icons; each opens its section in the full menu. */
export function MiniMenu({ onOpen }: { onOpen(event: MouseEvent, section: string): void }) {
  const { t } = useTranslation();
  const { pathname } = useLocation();
  const company = useOpenCompany();
  const signOut = useSignOut();
  return (
    <div className={classes.mini}>
      <CompanyAvatar company={company} size={38} />
      <Tooltip label={t('nav.dashboard')} position="right">
        <ActionIcon
          component={Link}
          to="/"
          aria-label={t('nav.dashboard')}
          aria-current={pathname === '/' ? 'page' : undefined}
          variant={pathname === '/' ? 'light' : 'subtle'}
          color="brand"
        >
          <IconLayoutDashboard size={20} stroke={1.6} />
        </ActionIcon>
      </Tooltip>
      {MENU.map(({ id, label, icon }) => (
        <IconButton
          key={id}
          label={t(label)}
          icon={icon}
          isCurrent={findMenuEntry(pathname)?.section === id}
          onClick={(event) => onOpen(event, id)}
        />
      ))}
      <span className={classes.space} />
      <IconButton label={t('common.logout')} icon={IconLogout} onClick={signOut} />
    </div>
  );
}

interface IconButtonProps {
  label: string;
  icon: TablerIcon;
  isCurrent?: boolean;
  onClick(event: MouseEvent): void;
}

const IconButton = ({ label, icon: Icon, isCurrent = false, ...button }: IconButtonProps) => (
  <Tooltip label={label} position="right">
    <ActionIcon
      aria-label={label}
      className={isCurrent ? undefined : classes.icon}
      {...(isCurrent && { variant: 'light', color: 'brand' })}
      {...button}
    >
      <Icon size={20} stroke={1.6} />
    </ActionIcon>
  </Tooltip>
);
