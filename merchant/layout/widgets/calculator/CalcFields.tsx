import { Group, NumberInput, Text } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';

/** The figure in a tool's field; an empty field counts as 0. */
export type CalcValue = number | string;

interface CalcFieldProps {
  label: string;
  value: CalcValue;
  onChange(value: CalcValue): void;
  /** For percentages: the highest that makes sense. */
  percentUpTo?: number;
}

export function CalcField({ percentUpTo, ...field }: CalcFieldProps) {
  return (
    <NumberInput
      {...field}
      min={0}
      decimalScale={2}
      allowNegative={false}
      clampBehavior="strict"
      inputMode="decimal"
      {...(percentUpTo && { max: percentUpTo, suffix: '%' })}
    />
  );
}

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
