import { Button, Stack } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { type ContactSubStatus, contactQueries } from '../../../api/sales/contacts';
import { MoveMatrix } from './MoveMatrix';
import { SubStatusDialog } from './SubStatusDialog';
import { SubStatusTable } from './SubStatusTable';

/** The stages that contacts go through, and which moves between them are allowed. */
export default function ContactSubStatusesPage() {
  const { t } = useTranslation();
  // With those that are switched off, or nobody could switch them on again.
  const statuses = useQuery(contactQueries.allSubStatuses());
  const transitions = useQuery(contactQueries.subStatusTransitions());
  const [dialog, setDialog] = useState<ContactSubStatus | 'new' | null>(null);
  /** As it is stored now: a colleague may have changed it since the dialog was opened. */
  const newest = statuses.data?.find((one) => dialog !== 'new' && one.id === dialog?.id) ?? dialog;
  useFocusReturn({ opened: dialog !== null });
  return (
    <Stack className="crm-page">
      <PageHead title={t('contacts.subStatusesTitle')}>
        <Button
          variant="filled"
          leftSection={<IconPlus size={16} stroke={1.6} />}
          onClick={() => setDialog('new')}
        >
          {t('contacts.createSubStatus')}
        </Button>
      </PageHead>
      <Loaded query={statuses}>
        {(all) => (
          <Stack>
            <PageCard>
              <SubStatusTable statuses={all} onEdit={setDialog} />
            </PageCard>
            <PageCard title={t('contacts.subStatusTransitions')}>
              <Loaded query={transitions}>
                {(moves) => <MoveMatrix statuses={all.filter(({ active }) => active)} moves={moves} />}
              </Loaded>
            </PageCard>
          </Stack>
        )}
      </Loaded>
      {newest && <SubStatusDialog status={newest} onClose={() => setDialog(null)} />}
    </Stack>
  );
}
