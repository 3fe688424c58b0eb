import { Indicator } from '@mantine/core';
import type { ReactNode } from 'react';

const CORNER = 'calc(50% - 10px)';

/** A number at the corner of a header button; none for 0. */
export function UnreadBadge({ count, children }: { count: number; children: ReactNode }) {
  return (
    <Indicator
      label={count}
      maxValue={99}
      disabled={count === 0}
      color="red"
      size={16}
      zIndex={1}
      // At the icon's corner, independent of the button's size.
      vars={() => ({ root: { '--indicator-top': CORNER, '--indicator-right': CORNER } })}
      styles={{ indicator: { fontSize: 11, fontWeight: 600, lineHeight: 1 } }}
    >
      {children}
    </Indicator>
  );
}
