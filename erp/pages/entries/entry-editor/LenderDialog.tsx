import { Alert, Button, Group, Modal, Stack } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useState } from 'react';
import { ignoreHeldEnter } from '../../../../common/office/form/ignoreHeldEnter';
import { useTranslation } from '../../../frame/useTranslation';
import { PartySelect } from '../../../shared/pickers/PartySelect';

interface LenderDialogProps {
  opened: boolean;
  /** Why a lender is needed, in the service's words. */
  message?: string | undefined;
  onClose(): void;
  onChoose(partyId: number): void;
}

/** Who lends what the money account lacks? The choice stays when the dialog is closed. */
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
          {/* Has the focus: what is typed without looking up must choose nobody. */}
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
