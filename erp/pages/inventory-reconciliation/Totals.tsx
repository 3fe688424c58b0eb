import { Group } from '@mantine/core';
import type { InventoryRecon } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { Figure } from '../../shared/Figure';
import { MoneyText } from '../../shared/MoneyText';
import { StatusBadge } from '../../shared/StatusBadge';

/** The total value of the stock, the ledger's balance, and whether they agree. */
export function Totals({ position }: { position: InventoryRecon }) {
  const { t } = useTranslation();
  const { subledger_total, gl_balance, delta, tied } = position;
  return (
    <>
      <Figure label={t('iva.reconciliation.subledgerTotal')} value={subledger_total} suffix="BDT" />
      <Figure label={t('iva.reconciliation.glBalance')} value={gl_balance} suffix="BDT" />
      <Figure label={t('iva.reconciliation.delta')}>
        <Group gap="xs">
          <MoneyText value={delta} suffix="BDT" showSign />
          <StatusBadge
            status={tied ? 'active' : 'warning'}
            label={t(tied ? 'iva.reconciliation.tied' : 'iva.reconciliation.untied')}
          />
        </Group>
      </Figure>
    </>
  );
}
