import { Button, Text } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Company, companyChanges } from '../../../api/administration/companies';
import { useTranslation } from '../../../frame/useTranslation';
import { ConfirmDialog } from '../../../shared/ConfirmDialog';

interface ActivationProps {
  company: Company;
  /** Asks for confirmation before deactivating the company. */
  onAsk(): void;
}

export function Activation({ company: { id, name, active }, onAsk }: ActivationProps) {
  const { t } = useTranslation();
  const [isAsking, ask] = useState(false);
  const change = useChange(companyChanges.updateCompany, {
    onAnswer: () => showSuccessToast(t('settings.company.saved')),
    onDone: () => ask(false),
  });
  const input = { id, opened: { active }, edited: { active: !active } };
  return (
    <PageCard title={t('settings.company.deactivateTitle')}>
      <Text size="sm" c="dimmed" mb="sm">
        {t('settings.company.deactivateDesc')}
      </Text>
      {active ? (
        <Button
          c="var(--bv-danger)"
          onClick={() => {
            onAsk();
            ask(true);
          }}
        >
          {t('settings.company.deactivate')}
        </Button>
      ) : (
        <Button loading={change.isPending} onClick={() => change.press(input)}>
          {t('settings.company.reactivate')}
        </Button>
      )}
      {isAsking ? (
        <ConfirmDialog
          title={t('settings.company.deactivate')}
          confirm={t('settings.company.deactivate')}
          change={change}
          input={input}
          onClose={() => ask(false)}
        >
          {t('settings.company.deactivateConfirm', { name })}
        </ConfirmDialog>
      ) : (
        <FailureAlert title={t('settings.company.saveFailed')} error={change.error} />
      )}
    </PageCard>
  );
}
