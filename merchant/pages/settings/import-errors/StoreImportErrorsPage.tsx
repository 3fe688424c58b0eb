import { Anchor, Badge, Button, Stack, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { storeChanges, storeQueries } from '../../../api/settings/storeConnections';
import { formatTimestamp } from '../shared/formatTimestamp';
import { useOutcome } from '../shared/Outcome';
import classes from '../shared/RowActions.module.css';

/** Orders of a web store that wait because a product or a phone number is missing. */
export default function StoreImportErrorsPage() {
  const { t, i18n } = useTranslation();
  const outcome = useOutcome();
  const errors = useQuery(storeQueries.importErrors());
  const retry = useChange(storeChanges.retryImport, {
    onDone: ({ order_id: orderId }) =>
      outcome.succeed(orderId ? t('wooImport.retryOk', { orderId }) : t('wooImport.retryHeld')),
    onFailure: outcome.fail,
  });
  const dismiss = useChange(storeChanges.dismissImport, {
    onDone: () => outcome.succeed(t('wooImport.dismissedOk')),
    onFailure: outcome.fail,
  });

  return (
    <Stack className="crm-page">
      <div>
        <Title order={1}>{t('wooImport.title')}</Title>
        <Text c="dimmed">{t('wooImport.subtitle')}</Text>
      </div>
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
              emptyText={t('wooImport.empty')}
              columns={[
                {
                  head: t('wooImport.wcOrder'),
                  cell: ({ external_order_id: order }) => <Ltr>{order || '—'}</Ltr>,
                },
                {
                  head: t('wooImport.when'),
                  cell: ({ created_at }) => <Ltr>{formatTimestamp(created_at, i18n.language)}</Ltr>,
                },
                {
                  head: t('wooImport.reason'),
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
                  cell: ({ missing_skus: skus }) => <Ltr>{skus?.join(', ') || '—'}</Ltr>,
                },
                {
                  head: t('wooImport.status'),
                  cell: ({ status }) => <Badge color="orange">{status}</Badge>,
                },
                {
                  head: t('wooImport.actions'),
                  end: true,
                  cell: ({ id }) => (
                    <div className={classes.actions}>
                      <Button component={Link} to="/products" size="compact-sm" variant="subtle">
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
                      <Button
                        size="compact-sm"
                        variant="subtle"
                        color="gray"
                        disabled={dismiss.isPending}
                        onClick={() => dismiss.press(id)}
                      >
                        {t('wooImport.dismiss')}
                      </Button>
                    </div>
                  ),
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
      <Anchor component={Link} to="/settings/woocommerce">
        {t('wooImport.backToStores')}
      </Anchor>
    </Stack>
  );
}
