import { Drawer, type DrawerProps } from '@mantine/core';
import { useScreenUpTo } from './useScreenUpTo';

/** Comes from the end of the page and leaves the rest of it in sight where there is room. */
export function SideDrawer({ size = 'md', ...props }: DrawerProps) {
  const isNarrow = useScreenUpTo('uprightTablet');
  return <Drawer position="right" size={isNarrow ? '100%' : size} padding="lg" {...props} />;
}
