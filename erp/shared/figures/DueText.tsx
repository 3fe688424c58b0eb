import { Text } from '@mantine/core';
import { MoneyText } from '../MoneyText';

interface DueTextProps {
  label: string;
  value: string;
  decimals?: number;
}

/** What is still owed. The phone shows no headings: there the amount is named, and left out once nothing is owed. */
export const DueText = ({ label, value, decimals }: DueTextProps) => (
  <Text span inherit visibleFrom={Number(value) > 0 ? undefined : 'xs'}>
    <Text span fz={12} c="dimmed" hiddenFrom="xs">
      {label}{' '}
    </Text>
    <b>
      <MoneyText value={value} {...(decimals && { decimals })} />
    </b>
  </Text>
);
