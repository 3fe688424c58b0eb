import { useMediaQuery } from '@mantine/hooks';

/** Breakpoints for layouts that a stylesheet alone cannot change. */
const SCREENS = {
  phone: '(max-width: 639px)',
  uprightTablet: '(max-width: 48em)',
  /** Includes large tablets, which have no mouse. */
  touch: '(max-width: 1023px), (pointer: coarse)',
};

export const useScreenUpTo = (screen: keyof typeof SCREENS) =>
  useMediaQuery(SCREENS[screen], undefined, { getInitialValueInEffect: false });
