import { Group, Text } from '@mantine/core';
import type { InventoryRecon } from '../../api/reports';
import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../../shared/MoneyText';
import { StatusBadge } from '../../shared/StatusBadge';

/** The stock's own sum, what the ledger says, and whether they agree. */
export function Totals({ position }: { position: InventoryRecon }) {
  const { t } = useTranslation();
  const { subledger_total, gl_balance, delta, tied } = position;
  return (
    <>
      <div>
        <Text c="dimmed">{t('iva.reconciliation.subledgerTotal')}</Text>
        <Text fz={18} fw={700} w="fit-content">
          <MoneyText value={subledger_total} suffix="BDT" showSign={Number(subledger_total) < 0} />
        </Text>
      </div>
      <div>
        <Text c="dimmed">{t('iva.reconciliation.glBalance')}</Text>
        <Text fz={18} fw={700} w="fit-content">
          <MoneyText value={gl_balance} suffix="BDT" showSign={Number(gl_balance) < 0} />
        </Text>
      </div>
      <div>
        <Text c="dimmed">{t('iva.reconciliation.delta')}</Text>
        <Group gap="xs">
          <Text fz={22} fw={700} lh="27px">
            <MoneyText value={delta} suffix="BDT" showSign />
          </Text>
          <StatusBadge
            status={tied ? 'active' : 'warning'}
            label={t(tied ? 'iva.reconciliation.tied' : 'iva.reconciliation.untied')}
          />
        </Group>
      </div>
    </>
  );
}
