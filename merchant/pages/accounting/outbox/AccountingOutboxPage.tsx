import { Alert, Group, Select, Stack, Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { AlertLine } from '../../../../common/office/AlertLine';
import { ChangeButton } from '../../../../common/office/calls/ChangeButton';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import {
  accountingQueries,
  type PostingDispatchResult,
  postingDispatch,
} from '../../../api/settings/postings';
import { ShowIfPermitted } from '../../../frame/Gates';
import { PostingTable } from './PostingTable';

/** Outbox of sales that are posted to the accounting system. */
export default function AccountingOutboxPage() {
  const { t } = useTranslation();
  const [status, setStatus] = useState<string | null>(null);
  const [lastDispatch, setLastDispatch] = useState<PostingDispatchResult | null>(null);
  const outbox = useQuery({ ...accountingQueries.outbox(status), placeholderData: keepPreviousData });
  const flag = useQuery(accountingQueries.erpFlag());
  const dispatch = useChange(postingDispatch, { onDone: setLastDispatch });

  const isSynced = outbox.data?.erp_sync_enabled ?? flag.data?.enabled ?? false;
  const isKnown = Boolean(outbox.data ?? flag.data);
  const mode = outbox.data?.mode ?? (isSynced ? 'erp' : 'local');
  return (
    <Stack className="crm-page">
      <PageHead title={t('accounting.title')} note={t('accounting.subtitle')} />
      <AlertLine color={isSynced ? 'blue' : 'gray'} title={t('accounting.modeTitle')}>
        <span>{t(isSynced ? 'accounting.modeErp' : 'accounting.modeLocal')}</span>{' '}
        <span>
          {t('accounting.modeLabel')}: <b>{mode}</b> · erp_sync_enabled=<b>{String(isSynced)}</b>
        </span>
      </AlertLine>
      {isKnown && !isSynced && <AlertLine color="yellow">{t('accounting.notInBooks')}</AlertLine>}
      <PageCard>
        <Stack gap="sm">
          <Group justify="space-between" align="flex-end">
            <Select
              clearable
              flex="1 1 140px"
              maw={220}
              label={t('accounting.filterStatus')}
              data={['pending', 'failed', 'delivered', 'dead']}
              value={status}
              onChange={setStatus}
            />
            <ShowIfPermitted code="feature.expense">
              <div>
                <ChangeButton variant="filled" change={dispatch} input={undefined}>
                  {t('accounting.dispatch')}
                </ChangeButton>
              </div>
            </ShowIfPermitted>
          </Group>
          {lastDispatch && (
            <Alert color="teal" role="status" title={t('accounting.lastDispatch')}>
              {t('accounting.dispatchSummary', { ...lastDispatch })}
            </Alert>
          )}
          <Loaded query={outbox}>{({ items }) => <PostingTable postings={items} />}</Loaded>
        </Stack>
      </PageCard>
      <Text size="sm" c="dimmed">
        {t('accounting.readOnlyHint')}
      </Text>
      <ShowIfPermitted code="feature.expense">
        <Text size="sm" c="dimmed">
          {t('accounting.dispatchHint')}
        </Text>
      </ShowIfPermitted>
    </Stack>
  );
}
