import { Alert, Button, Group, Modal, Stack, Text } from '@mantine/core';
import type { BudgetCheck } from '../../../../api/purchases/purchaseOrders';
import { useTranslation } from '../../../../frame/useTranslation';
import { MoneyText } from '../../../../shared/MoneyText';

interface BudgetDialogProps {
  check: BudgetCheck;
  opened: boolean;
  onClose(): void;
}

/** Warns that an order exceeds its budget; the order has been saved anyway. */
export function BudgetDialog({ check, opened, onClose }: BudgetDialogProps) {
  const { t } = useTranslation();
  const { budget, actual, committed } = check;
  return (
    <Modal title={t('ap.purchaseOrders.budgetWarningTitle')} opened={opened} onClose={onClose} size={440}>
      <Stack>
        <Alert color="orange" title={t('ap.purchaseOrders.budgetWarningAlertTitle')}>
          {t('ap.purchaseOrders.budgetWarningAlertDescription')}
        </Alert>
        <div>
          <Text>
            {t('ap.purchaseOrders.available')} <MoneyText value={check.available} suffix="BDT" />
          </Text>
          <Text fw={700}>
            {t('ap.purchaseOrders.overBy')} <MoneyText value={check.over_by} suffix="BDT" />
          </Text>
          <Text c="dimmed">{t('ap.purchaseOrders.budgetSummary', { budget, actual, committed })}</Text>
        </div>
        <Group justify="end">
          <Button variant="filled" data-autofocus onClick={onClose}>
            {t('ap.purchaseOrders.understood')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
