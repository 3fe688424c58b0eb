import { useMemo, useState } from 'react';
import { useLocation, useSearchParams } from 'react-router';
import { useToday } from '../../../../common/values/useToday';
import { type ReportChoice, readChoice, writeChoice } from './reportChoice';

/** The choice in the URL. The router may update it a moment later; until then, returns the latest choice. */
export function useReportChoice() {
  const today = useToday();
  const { key } = useLocation();
  const [address, setAddress] = useSearchParams();
  const [chosen, setChosen] = useState<{ at: string; address: URLSearchParams }>();
  const latest = chosen?.at === key ? chosen.address : address;
  const choice = useMemo(() => readChoice(latest, today), [latest, today]);

  function choose(changes: Partial<ReportChoice>) {
    const next = writeChoice(latest, changes);
    setChosen({ at: key, address: next });
    setAddress(next, { replace: true });
  }
  return [choice, choose] as const;
}
