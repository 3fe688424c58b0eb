import { Alert, Button, Group, Modal, Stack } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useState } from 'react';
import { ignoreHeldEnter } from '../../../../common/office/form/ignoreHeldEnter';
import { useTranslation } from '../../../frame/useTranslation';
import { PartySelect } from '../../../shared/pickers/PartySelect';

interface LenderDialogProps {
  opened: boolean;
  /** The service's message why a lender is needed. */
  message?: string | undefined;
  onClose(): void;
  onChoose(partyId: number): void;
}

/** Asks who lends the missing amount. The choice is kept when the dialog is closed. */
export function LenderDialog({ opened, message, onClose, onChoose }: LenderDialogProps) {
  const { t } = useTranslation();
  const [lender, setLender] = useState<number | null>(null);
  return (
    <Modal opened={opened} onClose={onClose} title={t('entries.create.rule8Title')} size={440}>
      <form
        onKeyDown={ignoreHeldEnter}
        onSubmit={(event) => {
          event.preventDefault();
          if (lender !== null) onChoose(lender);
        }}
      >
        <Stack>
          {/* Takes the initial focus, so that text typed without looking at the screen doesn't select a lender. */}
          <Alert
            data-autofocus
            tabIndex={-1}
            style={{ outline: 'none' }}
            color="yellow"
            icon={<IconAlertTriangle size={20} stroke={1.6} />}
          >
            {message ?? t('entries.create.rule8Default')}
          </Alert>
          <PartySelect
            label={t('entries.create.lenderParty')}
            placeholder={t('entries.create.lenderPartyPlaceholder')}
            value={lender}
            onChange={setLender}
          />
          <Group justify="flex-end" gap="sm">
            <Button onClick={onClose}>{t('common.actions.cancel')}</Button>
            <Button type="submit" variant="filled" disabled={lender === null}>
              {t('entries.create.postWithLoan')}
            </Button>
          </Group>
        </Stack>
      </form>
    </Modal>
  );
}
