import type { ReactNode } from 'react';

/**
 * Phones, codes, amounts and ids keep their order on right-to-left pages: after an Arabic word the digits of
 * "01712-345678" would otherwise read "345678-01712".
 */
export function Ltr({ children, className }: { children: ReactNode; className?: string }) {
  return (
    <bdi dir="ltr" className={className} style={{ fontVariantNumeric: 'tabular-nums' }}>
      {children}
    </bdi>
  );
}
