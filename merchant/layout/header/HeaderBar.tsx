import { ActionIcon, Button } from '@mantine/core';
import IconMenu2 from '@tabler/icons-react/icons/IconMenu2';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useTranslation } from 'react-i18next';
import { Link, useLocation } from 'react-router';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { useWheelHorizontalScroll } from '../../../common/office/useWheelHorizontalScroll';
import { isMenuItemAllowed } from '../../frame/menuAccess';
import { findMenuItem } from '../../frame/menuTree';
import { useAuthStore } from '../../frame/session';
import { AnnouncementsBell } from '../widgets/AnnouncementsBell';
import { CalculatorPopover } from '../widgets/CalculatorPopover';
import { MessagesBadgeLink } from '../widgets/MessagesBadgeLink';
import { StaffNotificationsBell } from '../widgets/StaffNotificationsBell';
import { SupportLink } from '../widgets/SupportLink';
import { ThemeToggle } from '../widgets/ThemeToggle';
import { AccountDrawer } from './AccountDrawer';
import classes from './HeaderBar.module.css';
import { HeaderSearch } from './HeaderSearch';
import { HeaderTabs } from './HeaderTabs';

interface HeaderBarProps {
  mobileOpened: boolean;
  onMobileToggle(): void;
}

/** On phones the widgets are in the same strip as the tabs, which scrolls horizontally. */
export function HeaderBar({ mobileOpened, onMobileToggle }: HeaderBarProps) {
  const { t } = useTranslation();
  const compact = useScreenUpTo('phone');
  const strip = useWheelHorizontalScroll<HTMLDivElement>();
  const widgets = (
    <>
      <CalculatorPopover compact={compact} />
      <MessagesBadgeLink compact={compact} />
      <AnnouncementsBell compact={compact} />
      <StaffNotificationsBell compact={compact} />
      <SupportLink compact={compact} />
      <ThemeToggle />
      <AccountDrawer />
    </>
  );

  return (
    <header className={classes.bar}>
      <ActionIcon
        className={classes.menuToggle}
        aria-label={t('shell.showSidebar')}
        aria-expanded={mobileOpened}
        onClick={onMobileToggle}
      >
        <IconMenu2 size={20} stroke={1.6} />
      </ActionIcon>
      <HeaderSearch />
      <CreateOrderButton compact={compact} />
      <div ref={strip} className={classes.strip}>
        <HeaderTabs compact={compact} />
        {compact && widgets}
      </div>
      {!compact && <div className={classes.widgets}>{widgets}</div>}
    </header>
  );
}

function CreateOrderButton({ compact }: { compact: boolean }) {
  const { t } = useTranslation();
  const { pathname } = useLocation();
  const access = useAuthStore();
  const item = findMenuItem('ORD.CREATE');
  if (!access.gatesLoaded || !item?.path || !isMenuItemAllowed(item, access)) return null;

  const buttonProps = {
    to: item.path,
    // Less prominent on its own page, where the save button is the primary one.
    variant: pathname === item.path ? 'light' : 'filled',
    color: 'brand',
    'data-testid': 'header-create-order',
  };
  const label = t('header.createOrder');
  return compact ? (
    <ActionIcon component={Link} {...buttonProps} size={36} aria-label={label}>
      <IconPlus size={18} stroke={1.6} />
    </ActionIcon>
  ) : (
    <Button component={Link} {...buttonProps} className={classes.create} leftSection={<IconPlus size={16} />}>
      {label}
    </Button>
  );
}
