import { useState } from 'react';
import { useLocation, useSearchParams } from 'react-router';
import { today } from '../../../../common/days';
import { type ReportChoice, readChoice, writeChoice } from './reportChoice';

/** The choice in the address. The router may move a moment later; until then it is what was chosen last. */
export function useReportChoice() {
  const { key } = useLocation();
  const [address, setAddress] = useSearchParams();
  const [chosen, setChosen] = useState<{ at: string; choice: ReportChoice }>();
  const choice = chosen?.at === key ? chosen.choice : readChoice(address, today());

  function choose(changes: Partial<ReportChoice>) {
    const next = { ...choice, ...changes };
    setChosen({ at: key, choice: next });
    setAddress(writeChoice(next), { replace: true });
  }
  return [choice, choose] as const;
}
