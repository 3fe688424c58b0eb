import { Checkbox, Group, Input } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { WEEKDAY_CODES } from '../../../api/staff/attendance';

interface WeekdayBoxesProps {
  label: string;
  days: readonly string[];
  onChange(days: string[]): void;
}

export function WeekdayBoxes({ label, days, onChange }: WeekdayBoxesProps) {
  const { t } = useTranslation();
  return (
    <Input.Wrapper label={label} labelElement="div">
      <Group gap={14} role="group" aria-label={label}>
        {WEEKDAY_CODES.map((code) => (
          <Checkbox
            key={code}
            label={t(`hrm.attendance.day.${code}`)}
            checked={days.includes(code)}
            onChange={() =>
              onChange(days.includes(code) ? days.filter((day) => day !== code) : [...days, code])
            }
          />
        ))}
      </Group>
    </Input.Wrapper>
  );
}
