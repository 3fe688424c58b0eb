/** An amount with all its decimals, as the service keeps it. */
export const PlainAmount = ({ children }: { children: string }) => (
  <bdi
    dir="ltr"
    style={{
      fontFamily: 'var(--mantine-font-family-monospace)',
      letterSpacing: '-0.02em',
      whiteSpace: 'nowrap',
    }}
  >
    {children}
  </bdi>
);
