import { useMediaQuery } from '@mantine/hooks';

/** Up to which widths a program takes another shape, where a stylesheet alone cannot give it. */
const SCREENS = {
  phone: '(max-width: 639px)',
  uprightTablet: '(max-width: 48em)',
  /** A wide screen doesn't mean a mouse. */
  touch: '(max-width: 1023px), (pointer: coarse)',
};

export const useScreenUpTo = (screen: keyof typeof SCREENS) =>
  useMediaQuery(SCREENS[screen], undefined, { getInitialValueInEffect: false });
