import type { MantineColor } from '@mantine/core';
import IconArrowDownLeft from '@tabler/icons-react/icons/IconArrowDownLeft';
import IconArrowUpRight from '@tabler/icons-react/icons/IconArrowUpRight';
import type { MatchStatus } from '../../../api/treasury/bank';
import { MoneyText } from '../../../shared/MoneyText';

const COLORS: Partial<Record<MatchStatus, MantineColor>> = {
  matched: 'green',
  reconciled: 'green',
  suggested: 'blue',
  unmatched: 'orange',
  ignored: 'gray',
  voided: 'gray',
};
export const lineColor = (status: MatchStatus): MantineColor => COLORS[status] ?? 'blue';

/** Shows the direction with an arrow, as the sign is misleading: positive amounts left the account. */
export function StatementAmount({ value }: { value: string }) {
  const isOut = Number(value) > 0;
  const label = isOut ? 'Money out' : 'Money in';
  const Arrow = isOut ? IconArrowUpRight : IconArrowDownLeft;
  return (
    <span
      dir="ltr"
      style={{ display: 'inline-flex', gap: 8, justifyContent: 'space-between', minWidth: 112 }}
    >
      <span
        role="img"
        aria-label={label}
        title={label}
        style={{
          alignSelf: 'center',
          display: 'inline-flex',
          color: isOut ? 'var(--bv-amount-out)' : 'var(--bv-amount-in)',
        }}
      >
        <Arrow size={16} stroke={1.6} />
      </span>
      <b>
        <MoneyText value={value} showSign decimals={2} />
      </b>
    </span>
  );
}
