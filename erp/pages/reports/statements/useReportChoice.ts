import { useMemo } from 'react';
import { useLatestSearchParams } from '../../../../common/office/useLatestSearchParams';
import { useToday } from '../../../../common/values/useToday';
import { type ReportChoice, readChoice, writeChoice } from './reportChoice';

/** The report, its dates and its party, which are in the URL. */
export function useReportChoice() {
  const today = useToday();
  const [address, setAddress] = useLatestSearchParams();
  const choice = useMemo(() => readChoice(address, today), [address, today]);
  const choose = (changes: Partial<ReportChoice>) => setAddress(writeChoice(address, changes));
  return [choice, choose] as const;
}
