import { SegmentedControl } from '@mantine/core';
import { useRef, useState } from 'react';
import { useToday } from '../../../../../common/values/useToday';
import type { AnalyticsPeriod } from '../../../../api/figures/analytics';
import { dayWindow } from './dayWindow';

/** The last 7 or 30 days, with the switch between them. */
export function useDayWindow(range: AnalyticsPeriod, labels: { days7: string; days30: string }) {
  const today = useToday();
  const [days, setDays] = useState('7');
  const isChoosing = useRef(false);

  function choose(value: string) {
    isChoosing.current = true;
    setDays(value);
  }

  /** The switch unmounts while its report loads. Restores its focus, unless the focus has moved on meanwhile. */
  function focusAgain(control: HTMLDivElement | null) {
    if (!control || !isChoosing.current) return;
    isChoosing.current = false;
    if (document.activeElement !== document.body) return;
    control.querySelector<HTMLInputElement>('input:checked')?.focus({ preventScroll: true });
  }

  return {
    period: dayWindow(range, Number(days), today),
    daySwitch: (
      <SegmentedControl
        ref={focusAgain}
        size="xs"
        data={[
          { value: '7', label: labels.days7 },
          { value: '30', label: labels.days30 },
        ]}
        value={days}
        onChange={choose}
      />
    ),
  };
}
