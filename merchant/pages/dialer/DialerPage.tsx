import { Grid, Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../common/office/PageHead';
import type { DialerCall } from '../../api/calling';
import { AgentLine } from './AgentLine';
import { HeldCall } from './HeldCall';
import { NewCallForm } from './NewCallForm';

/** An agent's telephone: one call at a time. */
export default function DialerPage() {
  const { t } = useTranslation();
  const [call, setCall] = useState<DialerCall | null>(null);
  return (
    <Stack className="crm-page">
      <PageHead title={t('dialer.title')} note={t('dialer.subtitle')} />
      <Grid>
        <Grid.Col span={{ base: 12, md: 5 }}>
          <Stack>
            <AgentLine />
            <NewCallForm isMain={!call} onStarted={setCall} />
          </Stack>
        </Grid.Col>
        {call && (
          <Grid.Col span={{ base: 12, md: 7 }}>
            {/* In sight while the form beside it scrolls. */}
            <div style={{ position: 'sticky', top: 8 }}>
              <HeldCall
                key={call.id}
                call={call}
                // An answer may come when another call is held already.
                onChanged={(changed) => setCall((now) => (now?.id === changed.id ? changed : now))}
              />
            </div>
          </Grid.Col>
        )}
      </Grid>
    </Stack>
  );
}
