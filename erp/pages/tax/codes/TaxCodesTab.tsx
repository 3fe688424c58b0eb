import { Button, Group, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { taxRatePercentText } from '../../../api/books/rates';
import { type TaxCode, taxQueries } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { MainActions } from '../../../shared/MainActions';
import { NewTaxCode } from './NewTaxCode';

export function TaxCodesTab() {
  const { t } = useTranslation();
  const codes = useQuery(taxQueries.codes());
  const [isOpen, dialog] = useDisclosure();

  const columns: DataColumn<TaxCode>[] = [
    {
      head: t('common.field.code'),
      phone: [1, 'start'],
      cell: ({ code }) => (
        <Text fw={600} size="sm">
          <Ltr>{code}</Ltr>
        </Text>
      ),
    },
    { head: t('common.field.name'), phone: [2, 'start'], cell: ({ name }) => <bdi>{name}</bdi> },
    {
      head: t('common.field.type'),
      phone: [3, 'start'],
      cell: ({ tax_type }) => t(`tax.codes.taxTypeOptions.${tax_type}`, { defaultValue: tax_type }),
    },
    {
      head: t('tax.codes.table.ratePercent'),
      phone: [1, 'end', 'named'],
      end: true,
      cell: ({ rate }) => <Ltr>{taxRatePercentText(rate)}</Ltr>,
    },
    {
      head: t('tax.codes.table.class'),
      phone: [3, 'end'],
      cell: ({ classification }) =>
        t(`tax.codes.classOptions.${classification}`, { defaultValue: classification }),
    },
    {
      head: t('tax.codes.table.inclusive'),
      phone: [2, 'end', 'named'],
      cell: ({ price_includes_tax }) => t(price_includes_tax ? 'common.yes' : 'common.no'),
    },
    {
      head: t('tax.codes.table.validity'),
      phone: [4, 'start', 'named'],
      cell: ({ valid_from, valid_to }) => <Ltr>{`${valid_from ?? '—'} → ${valid_to ?? '—'}`}</Ltr>,
    },
    {
      head: t('tax.codes.table.glOutIn'),
      phone: [4, 'end', 'named'],
      cell: ({ output_account_id, input_account_id }) => (
        <Ltr>{`${output_account_id ?? '—'}/${input_account_id ?? '—'}`}</Ltr>
      ),
    },
  ];

  return (
    <PageCard>
      <Group justify="space-between" mb="md">
        <Text size="sm" c="dimmed">
          {t('tax.codes.description')}
        </Text>
        <MainActions>
          <Button variant="filled" onClick={dialog.open}>
            {t('tax.codes.newButton')}
          </Button>
        </MainActions>
      </Group>
      <Loaded query={codes} failedTitle={t('tax.codes.errorTitle')}>
        {(rows) => (
          <DataTable
            empty={
              <EmptyState title={t('tax.codes.emptyTitle')}>{t('tax.codes.emptyDescription')}</EmptyState>
            }
            minWidth={820}
            columns={columns}
            rows={rows}
          />
        )}
      </Loaded>
      <NewTaxCode opened={isOpen} onClose={dialog.close} />
    </PageCard>
  );
}
