/*
 * Lists the portal's sections and finds the one a path belongs to. The sidebar draws its links
 * from NAV_ITEMS, while the layout and the header use the lookups for the title and the gate.
 */
import type { TablerIcon } from '@tabler/icons-react';
import IconBell from '@tabler/icons-react/icons/IconBell';
import IconHome from '@tabler/icons-react/icons/IconHome';
import IconMessageCircle from '@tabler/icons-react/icons/IconMessageCircle';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import IconUserCircle from '@tabler/icons-react/icons/IconUserCircle';

interface Section {
  path: string;
  /** Title of the section's pages. */
  title: string;
  /** Code of the feature gate that releases it. */
  gate: string;
}

export interface NavItem extends Section {
  icon: TablerIcon;
}

export const NAV_ITEMS: readonly NavItem[] = [
  { path: '/', title: 'Dashboard', gate: 'menu.CONSUMER.DASHBOARD', icon: IconHome },
  { path: '/orders', title: 'Orders', gate: 'menu.CONSUMER.ORDERS', icon: IconPackage },
  { path: '/threads', title: 'Messages', gate: 'menu.CONSUMER.THREADS', icon: IconMessageCircle },
  { path: '/notifications', title: 'Notifications', gate: 'menu.CONSUMER.NOTIFICATIONS', icon: IconBell },
  { path: '/account', title: 'Account', gate: 'menu.CONSUMER.ACCOUNT', icon: IconUserCircle },
];

/**
 * Adds the company pages, which have a title and a gate but no menu entry.
 */
const SECTIONS: readonly Section[] = [
  ...NAV_ITEMS,
  { path: '/companies', title: 'Company', gate: 'menu.CONSUMER.COMPANIES' },
];

/**
 * Matches by prefix, so "/orders/2029001" belongs to Orders. The root is compared exactly, because
 * it comes first and as a prefix would match every path.
 */
const sectionOf = (path: string) =>
  SECTIONS.find((section) => (section.path === '/' ? path === '/' : path.startsWith(section.path)));

export const pageTitleForPath = (path: string) => sectionOf(path)?.title ?? 'Dashboard';
/** Undefined for pages outside of the sections, which are always open. */
export const functionCodeForPath = (path: string) => sectionOf(path)?.gate;
