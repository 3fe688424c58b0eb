import { SimpleGrid, Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../common/office/PageHead';
import type { DialerCall } from '../../api/inbox/dialer';
import { AgentLine } from './AgentLine';
import { HeldCall } from './HeldCall';
import { NewCallForm } from './NewCallForm';

/** Softphone for agents, with one call at a time. */
export default function DialerPage() {
  const { t } = useTranslation();
  const [call, setCall] = useState<DialerCall | null>(null);
  return (
    <Stack className="crm-page">
      <PageHead title={t('dialer.title')} note={t('dialer.subtitle')} />
      <SimpleGrid cols={{ base: 1, md: 2 }} style={{ alignItems: 'start' }}>
        <NewCallForm isMain={!call} onStarted={setCall} />
        <Stack>
          {call && (
            <HeldCall
              key={call.id}
              call={call}
              // Ignores a late response for a call that is no longer selected.
              onChanged={(changed) => setCall((now) => (now?.id === changed.id ? changed : now))}
            />
          )}
          <AgentLine />
        </Stack>
      </SimpleGrid>
    </Stack>
  );
}
