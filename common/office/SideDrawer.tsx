import { Drawer, type DrawerProps } from '@mantine/core';
import { useScreenUpTo } from './useScreenUpTo';

/** A drawer at the side; on narrow screens it fills the width. */
export function SideDrawer({ size = 'md', ...props }: DrawerProps) {
  const isNarrow = useScreenUpTo('uprightTablet');
  return <Drawer position="right" size={isNarrow ? '100%' : size} padding="lg" {...props} />;
}
