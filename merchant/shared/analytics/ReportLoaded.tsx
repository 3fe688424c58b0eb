import type { UseQueryResult } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { ListMessage } from '../../../common/office/table/ListMessage';

interface ReportLoadedProps<Report> {
  query: UseQueryResult<Report>;
  children: (report: Report) => ReactNode;
}

/** A report once it has come; until then a line that says so, or a red one with Retry. */
export function ReportLoaded<Report>({ query, children }: ReportLoadedProps<Report>) {
  const { t } = useTranslation();
  return (
    <Loaded query={query} skeleton={<ListMessage kind="loading" text={t('analytics.loading')} />}>
      {(report) => children(report as Report)}
    </Loaded>
  );
}
