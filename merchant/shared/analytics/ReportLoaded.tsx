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
  /** Names the report while it loads or after an error, if nothing else on the page does. */
  title?: string;
  children: (report: Report) => ReactNode;
}

/** Renders a report when it is loaded. Before that, shows a loading text, or the error with a retry button. */
export function ReportLoaded<Report>({ query, loadingText, title, children }: ReportLoadedProps<Report>) {
  const { t } = useTranslation();
  const isShownElsewhere = useContext(RangeRefused) && isRangeRefused(query.error);
  if (isShownElsewhere) return null;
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
