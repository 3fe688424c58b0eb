import { Group, Text } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { NumberField } from '../../../../common/office/NumberField';
import { readNumber } from '../../../../common/values/readNumber';

const rule = (percentUpTo?: number) => ({
  decimals: 2,
  max: percentUpTo,
  isPercent: percentUpTo !== undefined,
});

/** Invalid input gives NaN, and so does everything that is calculated from it. */
export const parseCalcInput = (typed: string, percentUpTo?: number) =>
  Number(readNumber(typed, rule(percentUpTo)).digits);

interface CalcFieldProps {
  label: string;
  /** An empty field counts as 0. */
  value: string;
  onChange(value: string): void;
  /** For percentages: the maximum. */
  percentUpTo?: number;
}

export const CalcField = ({ percentUpTo, ...field }: CalcFieldProps) => (
  <NumberField {...field} {...rule(percentUpTo)} rightSection={percentUpTo && '%'} />
);

export function CalcResultRow({ label, value }: { label: string; value: string }) {
  return (
    <Group justify="space-between" wrap="nowrap">
      <Text size="sm" c="dimmed">
        {label}
      </Text>
      <Text fw={600}>
        <Ltr>{value}</Ltr>
      </Text>
    </Group>
  );
}
