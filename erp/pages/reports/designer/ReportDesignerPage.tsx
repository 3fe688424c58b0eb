import { Button, Stack } from '@mantine/core';
import IconPlayerPlay from '@tabler/icons-react/icons/IconPlayerPlay';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { type ReportLayout, reportQueries } from '../../../api/books/reports';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { MainActions } from '../../../shared/MainActions';
import { LayoutRun } from './LayoutRun';
import { NewLayout } from './NewLayout';

/** Custom statement layouts, and their current results. */
export default function ReportDesignerPage() {
  const { t } = useTranslation();
  const [isCreating, setIsCreating] = useState(false);
  const running = useDialogFor<ReportLayout>();
  const layouts = useQuery(reportQueries.layouts());
  return (
    <Stack>
      <PageHead title={t('reportDesigner.page.title')} note={t('reportDesigner.page.description')}>
        <MainActions>
          <Button
            variant="filled"
            leftSection={<IconPlus size={16} stroke={1.6} />}
            onClick={() => setIsCreating(true)}
          >
            {t('reportDesigner.buttons.create')}
          </Button>
        </MainActions>
      </PageHead>
      {layouts.error && !layouts.data ? (
        <FailureAlert
          title={t('reportDesigner.errorTitle')}
          error={layouts.error}
          onRetry={() => layouts.refetch()}
        />
      ) : (
        <Loaded query={layouts}>{(all) => <Layouts layouts={all} onRun={running.open} />}</Loaded>
      )}
      <NewLayout opened={isCreating} onClose={() => setIsCreating(false)} />
      {running.opened && <LayoutRun layout={running.row} onClose={running.onClose} />}
    </Stack>
  );
}

function Layouts({
  layouts,
  onRun,
}: {
  layouts: readonly ReportLayout[];
  onRun(layout: ReportLayout): void;
}) {
  const { t } = useTranslation();
  if (layouts.length === 0) {
    return (
      <PageCard>
        <EmptyState title={t('reportDesigner.emptyTitle')}>{t('reportDesigner.emptyDescription')}</EmptyState>
      </PageCard>
    );
  }
  return (
    <PageCard>
      <DataTable
        minWidth={520}
        rows={layouts}
        columns={[
          { head: t('common.field.name'), phone: [1, 'start'], cell: ({ name }) => <b dir="auto">{name}</b> },
          {
            head: t('common.field.type'),
            phone: [2, 'start'],
            width: 120,
            cell: ({ statement_type }) => statement_type,
          },
          {
            head: t('reportDesigner.rowsCount'),
            phone: [2, 'next', 'named'],
            width: 80,
            end: true,
            cell: ({ rows }) => rows.length,
          },
          {
            head: t('common.field.actions'),
            phone: [1, 'end'],
            width: 120,
            end: true,
            cell: (layout) => (
              <Button
                variant="subtle"
                size="compact-sm"
                leftSection={<IconPlayerPlay size={14} stroke={1.6} />}
                onClick={() => onRun(layout)}
              >
                {t('reportDesigner.actions.run')}
              </Button>
            ),
          },
        ]}
      />
    </PageCard>
  );
}
