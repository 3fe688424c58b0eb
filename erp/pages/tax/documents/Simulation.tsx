import { Group } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import type { TaxDocumentPreview } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { Figure } from '../../../shared/Figure';
import { amountColumn } from '../../../shared/figures/amountColumn';

/** A preview of the document, as calculated by the service. Nothing is saved. */
export function Simulation({ preview }: { preview: TaxDocumentPreview }) {
  const { t } = useTranslation();
  return (
    <PageCard title={t('tax.documents.simulationPreview')}>
      <Group gap="xl" mb="md">
        <Figure label={t('tax.documents.table.net')} value={preview.net_total} />
        <Figure label={t('tax.documents.table.tax')} value={preview.tax_total} />
        <Figure label={t('tax.documents.table.gross')} value={preview.grand_total} isMain />
      </Group>
      <DataTable
        minWidth={480}
        rows={preview.lines}
        columns={[
          { head: t('tax.documents.table.number'), cell: ({ line_no }) => line_no },
          {
            head: t('common.field.code'),
            phone: [1, 'start'],
            cell: ({ tax_code, classification }) => (
              <>
                <Ltr>{tax_code}</Ltr> (
                {t(`tax.codes.classOptions.${classification}`, { defaultValue: classification })})
              </>
            ),
          },
          amountColumn(t('tax.documents.table.net'), preview.lines, ({ net_amount }) => net_amount, [
            2,
            'start',
            'named',
          ]),
          amountColumn(t('tax.documents.table.tax'), preview.lines, ({ tax_amount }) => tax_amount, [
            2,
            'end',
            'named',
          ]),
          amountColumn(t('tax.documents.table.gross'), preview.lines, ({ gross_amount }) => gross_amount, [
            1,
            'end',
          ]),
        ]}
      />
    </PageCard>
  );
}
