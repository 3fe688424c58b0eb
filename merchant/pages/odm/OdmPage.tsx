import { Grid, Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../common/office/PageHead';
import { outboundChanges, outboundQueries } from '../../api/inbox/odm';
import { useAuthStore } from '../../frame/session';
import { BlockedNumbers } from './BlockedNumbers';
import { ImportForm } from './ImportForm';
import { ListMembers } from './ListMembers';
import { OutboundLists } from './OutboundLists';

/** Lists for outbound calls, and numbers that must not be called. */
export default function OdmPage() {
  const { t } = useTranslation();
  const [openList, setOpenList] = useState<number | null>(null);
  const mayImport = useAuthStore(({ permissions }) => permissions.has('action.tellysales.upload_raw_leads'));
  return (
    <Stack className="crm-page">
      <PageHead title={t('odm.title')} note={t('odm.subtitle')} />
      <Grid>
        {mayImport && (
          <Grid.Col span={{ base: 12, md: 4 }}>
            <ImportForm onImported={setOpenList} />
          </Grid.Col>
        )}
        <Grid.Col span={{ base: 12, md: mayImport ? 8 : 12 }}>
          <OutboundLists openId={openList} onOpen={setOpenList} />
        </Grid.Col>
        {openList !== null && (
          <Grid.Col span={12}>
            <ListMembers id={openList} />
          </Grid.Col>
        )}
        <Grid.Col span={{ base: 12, md: 6 }}>
          <BlockedNumbers
            title={t('odm.suppressions')}
            list={outboundQueries.suppressions()}
            change={outboundChanges.suppress}
            reason="manual"
            button={t('odm.addSuppression')}
            emptyText={t('odm.emptySuppressions')}
          />
        </Grid.Col>
        <Grid.Col span={{ base: 12, md: 6 }}>
          <BlockedNumbers
            withTime
            title={t('odm.dnc')}
            list={outboundQueries.dnc()}
            change={outboundChanges.addDnc}
            reason="user_request"
            button={t('odm.addDnc')}
            emptyText={t('odm.emptyDnc')}
          />
        </Grid.Col>
      </Grid>
    </Stack>
  );
}
