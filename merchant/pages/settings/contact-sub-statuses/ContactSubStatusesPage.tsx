import { Button, Stack } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { type ContactSubStatus, contactQueries } from '../../../api/sales/contacts';
import { SubStatusDialog } from './SubStatusDialog';
import { SubStatusTable } from './SubStatusTable';
import { TransitionMatrix } from './TransitionMatrix';

/** The stages that contacts go through, and which moves between them are allowed. */
export default function ContactSubStatusesPage() {
  const { t } = useTranslation();
  // Includes inactive stages, so that they can be activated again.
  const statuses = useQuery(contactQueries.allSubStatuses());
  const transitions = useQuery(contactQueries.subStatusTransitions());
  const dialog = useDialogFor<ContactSubStatus | 'new'>(statuses.data);
  return (
    <Stack className="crm-page">
      <PageHead title={t('contacts.subStatusesTitle')}>
        <Button
          variant="filled"
          leftSection={<IconPlus size={16} stroke={1.6} />}
          onClick={() => dialog.open('new')}
        >
          {t('contacts.createSubStatus')}
        </Button>
      </PageHead>
      <Loaded query={statuses}>
        {(all) => (
          <Stack>
            <PageCard>
              <SubStatusTable statuses={all} onEdit={dialog.open} />
            </PageCard>
            <PageCard title={t('contacts.subStatusTransitions')}>
              <Loaded query={transitions}>
                {(allowed) => (
                  <TransitionMatrix statuses={all.filter(({ active }) => active)} transitions={allowed} />
                )}
              </Loaded>
            </PageCard>
          </Stack>
        )}
      </Loaded>
      {dialog.opened && <SubStatusDialog status={dialog.row} onClose={dialog.onClose} />}
    </Stack>
  );
}
