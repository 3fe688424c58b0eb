import { ActionIcon, Badge, Collapse, UnstyledButton } from '@mantine/core';
import { useClickOutside } from '@mantine/hooks';
import type { TablerIcon } from '@tabler/icons-react';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import IconLayoutDashboard from '@tabler/icons-react/icons/IconLayoutDashboard';
import IconLayoutSidebarLeftCollapse from '@tabler/icons-react/icons/IconLayoutSidebarLeftCollapse';
import { useQuery } from '@tanstack/react-query';
import { type MouseEvent, type ReactNode, useId, useState } from 'react';
import { Link, useLocation } from 'react-router';
import { cashQueries } from '../../api/books/cash';
import { useTranslation } from '../../frame/useTranslation';
import type { ShownMenuItem } from '../access/shownMenu';
import { CompanySwitcher } from '../companies/CompanySwitcher';
import { findMenuEntry, type MenuSection } from './menu';
import { ProductSwitcher } from './ProductSwitcher';
import classes from './Sidebar.module.css';

interface FullMenuProps {
  sections: readonly MenuSection<ShownMenuItem>[];
  closeLabel: string;
  onClose(event: MouseEvent): void;
  /** Links then replace the history entry of the open drawer. */
  isDrawer?: boolean;
  /** The section to open; by default that of the current page. */
  initialSection?: string | undefined;
}

export function FullMenu({ sections, closeLabel, onClose, isDrawer = false, initialSection }: FullMenuProps) {
  const { t } = useTranslation();
  const { pathname } = useLocation();
  const currentEntry = findMenuEntry(pathname);
  const notices = useQuery(cashQueries.notices()).data;
  const [opened, setOpened] = useState<string | null>(initialSection ?? currentEntry?.section ?? null);
  /** Sections that were hovered. They stay open, as closing one would move the others away from under the pointer. */
  const [hovered, setHovered] = useState<readonly string[]>([]);
  const menuRef = useClickOutside(() => setOpened(null));

  return (
    <div className={classes.full}>
      <ProductSwitcher />
      <div className={classes.head}>
        <CompanySwitcher />
        <ActionIcon aria-label={closeLabel} title={closeLabel} onClick={onClose}>
          <IconLayoutSidebarLeftCollapse size={18} stroke={1.6} className="erp-arrow" />
        </ActionIcon>
      </div>
      <div className={classes.entries} ref={menuRef} onPointerLeave={() => setHovered([])}>
        <Entry to="/" icon={IconLayoutDashboard} isCurrent={pathname === '/'} isDrawer={isDrawer}>
          {t('nav.dashboard')}
        </Entry>
        {sections.map((section) => (
          <Section
            key={section.id}
            section={section}
            isExpanded={opened === section.id || hovered.includes(section.id)}
            isFocused={initialSection === section.id}
            onToggle={() => setOpened(opened === section.id ? null : section.id)}
            onHover={() => setHovered([...hovered, section.id])}
            current={currentEntry?.to}
            isDrawer={isDrawer}
            unreadNotices={notices?.length ?? 0}
          />
        ))}
      </div>
    </div>
  );
}

interface SectionProps {
  section: MenuSection<ShownMenuItem>;
  isExpanded: boolean;
  /** Takes the focus, after the section's icon was activated. */
  isFocused: boolean;
  onToggle(): void;
  onHover(): void;
  /** The menu entry of the current page. */
  current: string | undefined;
  isDrawer: boolean;
  unreadNotices: number;
}

/** Opens on hover, and stays open after a click. */
function Section({
  section,
  isExpanded,
  isFocused,
  onToggle,
  onHover,
  current,
  isDrawer,
  unreadNotices,
}: SectionProps) {
  const { t } = useTranslation();
  const entriesId = useId();
  const Icon = section.icon;
  return (
    <div onPointerEnter={({ pointerType }) => pointerType === 'mouse' && onHover()}>
      <UnstyledButton
        className={classes.entry}
        autoFocus={isFocused}
        aria-expanded={isExpanded}
        aria-controls={entriesId}
        onClick={onToggle}
      >
        <Icon size={20} stroke={1.6} className={classes.icon} />
        <span className={classes.label}>{t(section.label)}</span>
        <IconChevronDown size={16} stroke={1.6} className={classes.chevron} />
      </UnstyledButton>
      <Collapse expanded={isExpanded} transitionDuration={200} id={entriesId}>
        <div className={classes.group}>
          {section.items.map(({ to, label, icon, isFoundersOnly }) => (
            <Entry key={to} to={to} icon={icon} isCurrent={to === current} isDrawer={isDrawer}>
              {t(label)}
              {isFoundersOnly && (
                <Badge size="sm" color="violet" flex="none" ms="auto">
                  FC
                </Badge>
              )}
              {to === '/cash-integrity' && unreadNotices > 0 && (
                <Badge size="sm" variant="filled" color="orange" flex="none" circle={unreadNotices < 10}>
                  {unreadNotices > 99 ? '99+' : unreadNotices}
                </Badge>
              )}
            </Entry>
          ))}
        </div>
      </Collapse>
    </div>
  );
}

interface EntryProps {
  to: string;
  icon: TablerIcon;
  isCurrent: boolean;
  isDrawer: boolean;
  children: ReactNode;
}

const Entry = ({ to, icon: Icon, isCurrent, isDrawer, children }: EntryProps) => (
  <Link to={to} replace={isDrawer} className={classes.entry} aria-current={isCurrent ? 'page' : undefined}>
    <Icon size={18} stroke={1.6} />
    <span className={classes.label}>{children}</span>
  </Link>
);
