import { useRef, useState } from 'react';
import { today } from '../../../../common/values/days';
import { downloadReportPdf, type ReportKind } from '../../../api/books/reports';
import { t } from '../../../frame/useTranslation';
import { balanceDay, type ReportChoice } from './reportChoice';

/** Downloads the current report as a PDF from the service. */
export function usePdfDownload() {
  const [state, setState] = useState<{ isRunning: boolean; error: unknown }>({
    isRunning: false,
    error: null,
  });
  const isRunning = useRef(false);

  async function download(kind: ReportKind, { range, partyId }: ReportChoice) {
    if (isRunning.current) return;
    if (kind === 'party_statement' && !partyId) {
      setState({ isRunning: false, error: t('reports.pdfError.selectParty') });
      return;
    }
    isRunning.current = true;
    setState({ isRunning: true, error: null });
    let error: unknown = null;
    try {
      await downloadReportPdf(kind, {
        ...range,
        ...(kind === 'balance_sheet' && { as_of: balanceDay(range, today()) }),
        ...(partyId && { party_id: partyId }),
      });
    } catch (failure) {
      error = failure;
    }
    isRunning.current = false;
    setState({ isRunning: false, error });
  }

  return { ...state, download, forget: () => setState((current) => ({ ...current, error: null })) };
}
