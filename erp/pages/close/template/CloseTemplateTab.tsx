import { Button, Group } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { ChangeButton } from '../../../../common/office/calls/ChangeButton';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import {
  DEFAULT_CLOSE_TEMPLATE,
  periodChanges,
  periodQueries,
  templateOrDefault,
} from '../../../api/books/periods';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { TemplateEditor } from './TemplateEditor';

/** The tasks that each new checklist begins with. */
export function CloseTemplateTab() {
  const { t } = useTranslation();
  const template = useQuery(periodQueries.closeTemplate());
  const editing = useDialogFor<null>();
  const reset = useChange(periodChanges.saveCloseTemplate, {
    onDone: () => showSuccessToast(t('close.template.saved')),
  });
  const companyTemplate = template.data;
  return (
    <PageCard
      title={t('close.template.title')}
      end={
        <>
          <ChangeButton change={reset} input={{ tasks: DEFAULT_CLOSE_TEMPLATE }}>
            {t('close.template.reset')}
          </ChangeButton>
          <Button
            variant="filled"
            // A template that failed to load must not be overwritten.
            disabled={!companyTemplate}
            onClick={() => editing.open(null)}
          >
            {t('common.actions.edit')}
          </Button>
        </>
      }
    >
      <Group c="dimmed" fz="sm" mb="sm">
        {t('close.template.description')}
      </Group>
      <Loaded query={template} failedTitle={t('close.template.errorTitle')}>
        {(tasks) => (
          <DataTable
            empty={
              <EmptyState title={t('close.template.emptyTitle')}>
                {t('close.template.emptyDescription')}
              </EmptyState>
            }
            minWidth={560}
            rows={tasks}
            columns={[
              {
                head: t('common.field.name'),
                phone: [1, 'start'],
                cell: ({ label }) => <bdi>{label}</bdi>,
              },
              { head: t('common.field.code'), phone: [2, 'start'], cell: ({ code }) => <Ltr>{code}</Ltr> },
              { head: t('common.field.sequence'), phone: [1, 'end'], end: true, cell: ({ seq }) => seq },
              {
                head: t('close.template.requiresAccount'),
                phone: [2, 'end', 'named'],
                cell: ({ requires_account }) => t(requires_account ? 'common.yes' : 'common.no'),
              },
            ]}
          />
        )}
      </Loaded>
      {companyTemplate && editing.row !== undefined && (
        <TemplateEditor
          key={editing.key}
          tasks={templateOrDefault(companyTemplate)}
          opened={editing.opened}
          onClose={editing.onClose}
        />
      )}
    </PageCard>
  );
}
