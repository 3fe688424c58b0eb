import { localStore } from '../../../common/device/storage';

const SIDENAV_COLLAPSED_KEY = 'brim-sidenav-collapsed';

export const readNavCollapsed = () => localStore.get(SIDENAV_COLLAPSED_KEY) === '1';

/** Sets the navigation's width as a CSS variable, which the page's layout uses as well. */
export function applyNavWidth(collapsed: boolean): void {
  document.documentElement.style.setProperty('--brim-nav-w', collapsed ? '64px' : '216px');
}

export function setNavCollapsed(collapsed: boolean): void {
  applyNavWidth(collapsed);
  localStore.set(SIDENAV_COLLAPSED_KEY, collapsed ? '1' : '0');
}
