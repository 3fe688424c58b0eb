import { Button, Group, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../../common/office/toasts';
import { industryChanges, industryQueries, type PosClosing } from '../../../api/administration/industry';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { amountColumn } from '../../../shared/figures/amountColumn';
import { MainActions } from '../../../shared/MainActions';
import { MoneyText } from '../../../shared/MoneyText';
import { RowButton } from '../../../shared/RowChange';
import { StatusBadge } from '../../../shared/StatusBadge';
import { useRowChange } from '../../../shared/useRowChange';
import { NewClosing } from './NewClosing';

/** The daily takings of cash registers, by payment method. */
export function PosClosings() {
  const { t } = useTranslation();
  const closings = useQuery(industryQueries.closings());
  const [isOpen, dialog] = useDisclosure();
  const post = useRowChange(industryChanges.postPosClosing, {
    onDone: ({ message, journal_entry_id: id }) =>
      showSuccessToast(message ?? t('industry.notifications.posPosted', { journalEntryId: id ?? '—' })),
  });

  return (
    <Stack>
      <Group justify="space-between">
        <Text size="sm" c="dimmed">
          {t('industry.pos.hint')}
        </Text>
        <MainActions>
          <Button variant="filled" onClick={dialog.open}>
            {t('industry.pos.newClosingButton')}
          </Button>
        </MainActions>
      </Group>
      <Loaded query={closings}>
        {(rows) => (
          <DataTable
            empty={
              <EmptyState title={t('industry.pos.emptyTitle')}>
                <p>{t('industry.pos.emptyDescription')}</p>
                <Button onClick={dialog.open}>{t('industry.pos.newClosingButton')}</Button>
              </EmptyState>
            }
            minWidth={640}
            rows={rows}
            columns={[
              {
                head: t('common.field.date'),
                phone: [1, 'start'],
                cell: ({ business_date }) => <Ltr>{business_date.slice(0, 10)}</Ltr>,
              },
              amountColumn(t('common.field.sales'), rows, ({ sales_total }) => sales_total, [1, 'end']),
              {
                head: t('common.field.tender'),
                phone: [2, 'start'],
                cell: (closing) => <Tenders closing={closing} />,
              },
              {
                head: t('common.field.status'),
                phone: [3, 'start'],
                cell: (closing) => <ClosingStatus closing={closing} />,
              },
              {
                head: t('common.field.actions'),
                phone: [3, 'end'],
                end: true,
                pinned: true,
                cell: (closing) =>
                  closing.status === 'draft' && (
                    <RowButton change={post} id={closing.id} rowName={closing.business_date.slice(0, 10)}>
                      {t('common.actions.post')}
                    </RowButton>
                  ),
              },
            ]}
          />
        )}
      </Loaded>
      <NewClosing opened={isOpen} onClose={dialog.close} />
    </Stack>
  );
}

function Tenders({ closing }: { closing: PosClosing }) {
  const { t } = useTranslation();
  return (
    <Text size="xs">
      {t('common.field.cash')} <MoneyText value={closing.tender_cash} /> · {t('common.field.card')}{' '}
      <MoneyText value={closing.tender_card} /> · {t('common.field.mobile')}{' '}
      <MoneyText value={closing.tender_mobile} />
    </Text>
  );
}

function ClosingStatus({ closing: { status, journal_entry_id } }: { closing: PosClosing }) {
  const { t } = useTranslation();
  if (status !== 'posted') return <StatusBadge status={status} label={t('common.option.draft')} />;
  const entry = journal_entry_id === null ? '' : ` JE#${journal_entry_id}`;
  return <StatusBadge status={status} label={t('common.option.posted') + entry} />;
}
