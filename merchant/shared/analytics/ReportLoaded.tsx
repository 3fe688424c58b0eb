import type { UseQueryResult } from '@tanstack/react-query';
import { type ReactNode, useContext } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { ListMessage } from '../../../common/office/table/ListMessage';
import { isRangeRefused, RangeRefused } from './refusedRange';
import { SteadyHeight } from './SteadyHeight';

interface ReportLoadedProps<Report> {
  query: UseQueryResult<Report>;
  /** In place of "Loading analytics…". */
  loadingText?: string;
  /** Where nothing else says which report is waited for, or has failed. */
  title?: string;
  children: (report: Report) => ReactNode;
}

/** A report once it has come; until then a line that says so, or a red one with Retry. */
export function ReportLoaded<Report>({ query, loadingText, title, children }: ReportLoadedProps<Report>) {
  const { t } = useTranslation();
  const isTold = useContext(RangeRefused) && isRangeRefused(query.error);
  if (isTold) return null;
  const waiting = loadingText ?? t('analytics.loading');
  return (
    <SteadyHeight isLoading={query.isLoading}>
      <Loaded
        query={query}
        failedTitle={title}
        skeleton={<ListMessage kind="loading" text={title ? `${title} · ${waiting}` : waiting} />}
      >
        {(report) => children(report as Report)}
      </Loaded>
    </SteadyHeight>
  );
}
