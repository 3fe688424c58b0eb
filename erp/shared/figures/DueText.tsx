import { Text } from '@mantine/core';
import { MoneyText } from '../MoneyText';

interface DueTextProps {
  label: string;
  value: string;
  decimals?: number;
}

/** The amount due. Phones have no column headings: there it is labelled, and hidden if nothing is due. */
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
