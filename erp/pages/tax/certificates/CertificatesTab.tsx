import { Button, Group, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { taxQueries, type WithholdingCertificate } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { DocumentLink } from '../../../shared/DocumentLink';
import { EmptyState } from '../../../shared/EmptyState';
import { amountColumn } from '../../../shared/figures/amountColumn';
import { MainActions } from '../../../shared/MainActions';
import { NewCertificate } from './NewCertificate';

/** Certificates for the tax that was withheld from suppliers. */
export function CertificatesTab() {
  const { t } = useTranslation();
  const certificates = useQuery(taxQueries.certificates());
  const [isOpen, dialog] = useDisclosure();

  const columns: DataColumn<WithholdingCertificate>[] = [
    {
      head: t('common.field.type'),
      phone: [1, 'start'],
      cell: ({ cert_type }) => (
        <Text fw={600} size="sm">
          {t(`tax.wht.certTypeOptions.${cert_type}`, { defaultValue: String(cert_type).toUpperCase() })}
        </Text>
      ),
    },
    { head: t('tax.wht.table.number'), phone: [1, 'next'], cell: ({ cert_no }) => <Ltr>{cert_no}</Ltr> },
    { head: t('common.field.date'), phone: [2, 'start'], cell: ({ cert_date }) => <Ltr>{cert_date}</Ltr> },
    { head: t('common.field.party'), phone: [2, 'next', 'named'], cell: ({ party_id }) => party_id },
    amountColumn(t('tax.wht.table.base'), certificates.data ?? [], ({ base_amount }) => base_amount, [
      3,
      'start',
      'named',
    ]),
    amountColumn(t('common.field.tax'), certificates.data ?? [], ({ tax_amount }) => tax_amount, [1, 'end']),
    {
      head: t('common.field.source'),
      phone: [2, 'end'],
      cell: ({ source_type, source_id }) => (
        <DocumentLink type={source_type} id={source_id}>
          <Ltr>{`${source_type}:${source_id}`}</Ltr>
        </DocumentLink>
      ),
    },
  ];

  return (
    <PageCard>
      <Group justify="space-between" mb="md">
        <Text size="sm" c="dimmed">
          {t('tax.wht.description')}
        </Text>
        <MainActions>
          <Button variant="filled" onClick={dialog.open}>
            {t('tax.wht.newButton')}
          </Button>
        </MainActions>
      </Group>
      <Loaded query={certificates} failedTitle={t('tax.wht.errorTitle')}>
        {(rows) => (
          <DataTable
            empty={<EmptyState title={t('tax.wht.emptyTitle')}>{t('tax.wht.emptyDescription')}</EmptyState>}
            minWidth={680}
            columns={columns}
            rows={rows}
          />
        )}
      </Loaded>
      <NewCertificate opened={isOpen} onClose={dialog.close} />
    </PageCard>
  );
}
