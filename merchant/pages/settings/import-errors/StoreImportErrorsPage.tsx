import { Anchor, Badge, Button, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { storeChanges, storeQueries } from '../../../api/settings/storeConnections';
import { formatTimestamp } from '../shared/formatTimestamp';
import { useOutcome } from '../shared/Outcome';
import classes from '../shared/RowActions.module.css';
import { RowButton } from '../shared/RowButton';

/** Orders of a web store that wait because a product or a phone number is missing. */
export default function StoreImportErrorsPage() {
  const { t, i18n } = useTranslation();
  const outcome = useOutcome();
  const errors = useQuery(storeQueries.importErrors());
  const retry = useChange(storeChanges.retryImport, {
    onDone({ order_id: orderId, isGone }) {
      if (orderId) outcome.succeed(t('wooImport.retryOk', { orderId }));
      else outcome.succeed(t(isGone ? 'wooImport.retryGone' : 'wooImport.retryHeld'));
    },
    onFailure: outcome.fail,
  });
  const dismiss = useChange(storeChanges.dismissImport, {
    onDone: () => outcome.succeed(t('wooImport.dismissedOk')),
    onFailure: outcome.fail,
  });

  return (
    <Stack className="crm-page">
      <PageHead title={t('wooImport.title')} note={t('wooImport.subtitle')} />
      {outcome.alert}
      <PageCard>
        <Text size="sm" c="dimmed" mb="sm">
          {t('wooImport.fixHint')}
        </Text>
        <Loaded query={errors}>
          {(rows) => (
            <DataTable
              minWidth={860}
              rows={rows}
              empty={t('wooImport.empty')}
              columns={[
                {
                  head: t('wooImport.wcOrder'),
                  phone: [1, 'start'],
                  cell: ({ external_order_id: order }) => <Ltr>{order || '—'}</Ltr>,
                },
                {
                  head: t('wooImport.when'),
                  phone: [1, 'next'],
                  cell: ({ created_at }) => <bdi>{formatTimestamp(created_at, i18n.language)}</bdi>,
                },
                {
                  head: t('wooImport.reason'),
                  phone: [2, 'start'],
                  cell: ({ reason_code, reason_detail }) => (
                    <>
                      {reason_code}
                      {reason_detail && (
                        <Text size="sm" c="dimmed" dir="auto">
                          {reason_detail}
                        </Text>
                      )}
                    </>
                  ),
                },
                {
                  head: t('wooImport.missingSkus'),
                  phone: [3, 'start', 'named'],
                  cell: ({ missing_skus: skus }) => (skus?.length ? <Ltr>{skus.join(', ')}</Ltr> : '—'),
                },
                {
                  head: t('wooImport.status'),
                  phone: [1, 'end'],
                  cell: ({ status }) => (
                    <Badge miw="max-content" color="orange">
                      {status}
                    </Badge>
                  ),
                },
                {
                  head: t('wooImport.actions'),
                  end: true,
                  phone: [4, 'start'],
                  cell: ({ id }) => (
                    <div className={`${classes.actions} ${classes.inOneLine}`}>
                      <Button
                        component={Link}
                        to="/products"
                        size="compact-sm"
                        variant="subtle"
                        color="gray"
                        c="inherit"
                      >
                        {t('wooImport.fixProducts')}
                      </Button>
                      <Button
                        size="compact-sm"
                        variant="light"
                        loading={retry.isPending}
                        onClick={() => retry.press(id)}
                      >
                        {t('wooImport.retry')}
                      </Button>
                      <RowButton disabled={dismiss.isPending} onClick={() => dismiss.press(id)}>
                        {t('wooImport.dismiss')}
                      </RowButton>
                    </div>
                  ),
                },
              ]}
            />
          )}
        </Loaded>
        {outcome.rowFailure}
      </PageCard>
      <Anchor component={Link} to="/settings/woocommerce">
        {t('wooImport.backToStores')}
      </Anchor>
    </Stack>
  );
}
