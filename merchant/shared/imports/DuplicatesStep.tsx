import { Alert, Button, Card, Group, Radio, Stack, Text, VisuallyHidden } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import {
  type DuplicateAction,
  type DuplicateActions,
  type ImportPreviewRow,
  importQueries,
  type SmartImportJob,
} from '../../api/sales/smartImport';
import { WizardFooter } from './WizardFooter';

interface DuplicatesStepProps {
  job: SmartImportJob;
  actions: DuplicateActions;
  onActions: (actions: DuplicateActions) => void;
  onBack: () => void;
  onNext: () => void;
}

/** Rows that may be duplicates of orders are skipped unless the user decides otherwise. */
export function DuplicatesStep({ job, actions, onActions, onBack, onNext }: DuplicatesStepProps) {
  const { t } = useTranslation();
  const duplicates = useQuery(importQueries.rows(job.id, 'duplicate'));
  const decide = () => {
    const skipped = duplicates.data?.rows.map(({ row_number }) => [row_number, 'skip'] as const) ?? [];
    onActions({ ...Object.fromEntries(skipped), ...actions });
    onNext();
  };
  return (
    <>
      <Text size="sm" c="dimmed">
        {t('smartImport.duplicatesHint')}
      </Text>
      <Loaded query={duplicates}>
        {({ rows, total }) =>
          rows.length === 0 ? (
            <Alert color="teal">{t('smartImport.noDuplicates')}</Alert>
          ) : (
            <Stack gap="xs">
              {total > rows.length && (
                <Alert color="orange">
                  {t('smartImport.duplicatesShown', { shown: rows.length, total })}
                </Alert>
              )}
              {rows.map((row) => (
                <DuplicateRowCard
                  key={row.row_number}
                  row={row}
                  action={actions[row.row_number] ?? 'skip'}
                  onChange={(action) => onActions({ ...actions, [row.row_number]: action })}
                />
              ))}
            </Stack>
          )
        }
      </Loaded>
      <WizardFooter onBack={onBack}>
        <Button variant="filled" disabled={!duplicates.data} onClick={decide}>
          {t('smartImport.continueConfirm')}
        </Button>
      </WizardFooter>
    </>
  );
}

interface DuplicateRowCardProps {
  row: ImportPreviewRow;
  action: DuplicateAction;
  onChange: (action: DuplicateAction) => void;
}

function DuplicateRowCard({ row, action, onChange }: DuplicateRowCardProps) {
  const { t } = useTranslation();
  const { full_name, phone, existing_invoice_no, existing_order_id } = row.normalized_data;
  const title = t('smartImport.importedRow', { row: row.row_number });
  return (
    <Card padding="sm">
      <Group justify="space-between">
        <div>
          <Text fw={600}>{title}</Text>
          <Text size="sm">
            {t('smartImport.customer')}: <bdi>{String(full_name || '—')}</bdi>
          </Text>
          <Text size="sm">
            {t('smartImport.mobile')}: <Ltr>{String(phone || '—')}</Ltr>
          </Text>
          <Text size="sm" c="dimmed">
            {t('smartImport.possibleExisting')}:{' '}
            <Ltr>{String(existing_invoice_no || existing_order_id || '—')}</Ltr>
          </Text>
        </div>
        <Radio.Group
          value={action}
          onChange={(value) => onChange(value as DuplicateAction)}
          label={
            <>
              {t('smartImport.dupAction')}
              <VisuallyHidden> — {title}</VisuallyHidden>
            </>
          }
        >
          <Group gap="md">
            <Radio value="skip" label={t('smartImport.dupSkip')} />
            <Radio value="update" label={t('smartImport.dupUpdate')} />
            <Radio value="create_new" label={t('smartImport.dupCreateNew')} />
            <Radio value="review" label={t('smartImport.dupReview')} />
          </Group>
        </Radio.Group>
      </Group>
    </Card>
  );
}
