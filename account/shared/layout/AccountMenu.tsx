import { Menu, UnstyledButton, useMatches } from '@mantine/core';
import IconExternalLink from '@tabler/icons-react/icons/IconExternalLink';
import { Link } from 'react-router';
import { PLATFORM_SITES } from '../../../common/addresses/platformSites';
import { isGateOpen, JOBS_GATE, useFunctionGates } from '../../frame/functionGates';
import { useTexts } from '../../frame/i18n';
import classes from './AccountMenu.module.css';
import { LanguageItems } from './LanguageItems';

interface AccountMenuProps {
  email: string | null;
  initials: string;
  onLogout(): void;
  isPlatformStaff: boolean;
}

export function AccountMenu({ email, initials, onLogout, isPlatformStaff }: AccountMenuProps) {
  const t = useTexts();
  const { gates } = useFunctionGates();
  // Narrow screens have no side navigation, so the jobs are linked here.
  const isNarrow = useMatches({ base: true, md: false });
  const link = (label: string, to: string) => (
    <Menu.Item component={Link} to={to}>
      {label}
    </Menu.Item>
  );
  return (
    <Menu width={240} position="bottom-end">
      <Menu.Target>
        <UnstyledButton aria-label="Account menu" className={classes.avatar}>
          {initials || 'U'}
        </UnstyledButton>
      </Menu.Target>
      <Menu.Dropdown>
        <Menu.Label className={classes.email}>{email}</Menu.Label>
        {isGateOpen(gates, 'account.shop') && link(t('menu.shop'), '/shop')}
        {isNarrow && gates?.[JOBS_GATE]?.allowed === true && link(t('menu.jobs'), '/jobs')}
        {isGateOpen(gates, 'account.invoices') && link(t('menu.invoices'), '/invoices')}
        {isGateOpen(gates, 'account.visit_site') && (
          <Menu.Item
            component="a"
            href={PLATFORM_SITES.public}
            target="_blank"
            rel="noopener noreferrer"
            rightSection={<IconExternalLink size={16} stroke={1.6} />}
          >
            {t('menu.visitSite')}
          </Menu.Item>
        )}
        <Menu.Divider />
        {link('Settings', '/settings/security')}
        {isPlatformStaff && (
          <>
            {link('Function Controller', '/settings/function-controller')}
            {link(t('menu.badgeSetting'), '/settings/badges')}
            {link('Announcements', '/settings/announcements')}
          </>
        )}
        <Menu.Divider />
        <Menu.Label>{t('common.language')}</Menu.Label>
        <LanguageItems />
        <Menu.Divider />
        <Menu.Item c="var(--mantine-color-error)" onClick={onLogout}>
          Log out
        </Menu.Item>
      </Menu.Dropdown>
    </Menu>
  );
}
