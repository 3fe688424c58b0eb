import { UnstyledButton } from '@mantine/core';
import IconChevronLeft from '@tabler/icons-react/icons/IconChevronLeft';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { useTranslation } from 'react-i18next';
import { useAuthStore } from '../../frame/session';
import { CompanySwitcher } from './CompanySwitcher';
import { ProductSwitcher } from './ProductSwitcher';
import classes from './SidebarNav.module.css';
import type { SidebarView } from './sidebarState';

interface SidebarHeadProps {
  view: SidebarView;
  onExpand: (() => void) | undefined;
  onCollapse(): void;
  onHold: ((held: boolean) => void) | undefined;
}

/**
 * The switchers, and the button that expands and collapses the sidebar. While it is hidden, the button is the strip
 * at the edge.
 */
export function SidebarHead({ view, onExpand, onCollapse, onHold }: SidebarHeadProps) {
  const { t } = useTranslation();
  const { gatesLoaded, hasPermission, isMenuVisible } = useAuthStore();
  const switchesProducts =
    gatesLoaded && hasPermission('feature.product_switch') && isMenuVisible('PRODUCT_SWITCH');
  const shown = view !== 'hidden';
  const isFull = view === 'full';
  const Chevron = isFull ? IconChevronLeft : IconChevronRight;

  return (
    <div className={classes.head}>
      {shown && switchesProducts && <ProductSwitcher vertical={!isFull} />}
      {shown && <CompanySwitcher key={view} compact={!isFull} onHold={onHold} />}
      {/* The same element in every view, so that it keeps the focus. */}
      <UnstyledButton
        className={classes.toggle}
        data-autofocus
        aria-label={t(isFull ? 'shell.hideSidebar' : 'shell.expandSidebar')}
        onClick={isFull ? onCollapse : onExpand}
        data-testid={isFull ? 'sidebar-collapse' : 'sidebar-expand'}
      >
        {shown && <Chevron size={18} stroke={1.6} className={classes.turning} />}
      </UnstyledButton>
    </div>
  );
}
