import { Anchor, Button, Select, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Link } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../../common/office/toasts';
import { assetChanges, assetQueries, type FixedAsset } from '../../../api/treasury/assets';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { amountColumn } from '../../../shared/figures/amountColumn';
import { MainActions } from '../../../shared/MainActions';
import { PeriodRunDialog } from '../../../shared/periodRun/PeriodRunDialog';
import { ScopeNote } from '../../../shared/ScopeNote';
import { useManageAllowed } from '../../../shared/useManageAllowed';
import { AssetSource, AssetStatus } from './assetCells';
import { NewAsset } from './NewAsset';

/** The list of fixed assets with their current values. */
export default function FixedAssetsPage() {
  const { t } = useTranslation();
  const [status, setStatus] = useState('active');
  const assets = useQuery(assetQueries.list(status));
  const manage = useManageAllowed();
  const [isNewOpen, create] = useDisclosure();
  const [isRunOpen, depreciation] = useDisclosure();
  const run = useChange(assetChanges.runDepreciation, {
    onDone({ posted_count }) {
      showSuccessToast(
        posted_count === null
          ? t('common.allPosted')
          : t('assets.notifications.depreciationPosted', { count: posted_count }),
      );
      depreciation.close();
    },
    onFailure: manage.noteFailure,
  });

  const columns: DataColumn<FixedAsset>[] = [
    {
      head: t('common.field.name'),
      phone: [1, 'start'],
      cell: ({ id, name }) => (
        <Anchor component={Link} to={`/assets/${id}`} fw={600} size="sm">
          <bdi>{name}</bdi>
        </Anchor>
      ),
    },
    amountColumn(t('common.field.cost'), assets.data ?? [], ({ cost }) => cost, [1, 'end']),
    {
      head: t('common.field.usefulLife'),
      phone: [2, 'next'],
      cell: ({ life_months }) => t('assets.table.months', { count: life_months }),
    },
    { head: t('common.field.inService'), phone: [2, 'start'], cell: ({ start_on }) => <Ltr>{start_on}</Ltr> },
    {
      head: t('common.field.status'),
      phone: [2, 'end'],
      cell: (asset) => <AssetStatus status={asset.status} />,
    },
    { head: t('common.field.source'), phone: [3, 'start'], cell: (asset) => <AssetSource asset={asset} /> },
  ];

  return (
    <Stack>
      <PageHead title={t('assets.page.title')}>
        {manage.allowed && (
          <>
            <Button onClick={depreciation.open}>{t('assets.buttons.runDepreciation')}</Button>
            <MainActions>
              <Button variant="filled" onClick={create.open}>
                {t('assets.buttons.newAsset')}
              </Button>
            </MainActions>
          </>
        )}
      </PageHead>
      <ScopeNote>{t('assets.page.description')}</ScopeNote>
      <ScopeNote color="blue">{t('assets.info')}</ScopeNote>
      <Select
        clearable
        maw={240}
        label={t('common.field.status')}
        placeholder={t('common.option.all')}
        data={(['active', 'disposed'] as const).map((one) => ({
          value: one,
          label: t(`common.option.${one}`),
        }))}
        value={status || null}
        onChange={(one) => setStatus(one ?? '')}
      />
      <PageCard title={t('assets.page.title')}>
        <Loaded query={assets} failedTitle={t('assets.errorTitle')}>
          {(rows) => (
            <DataTable
              empty={<EmptyState title={t('assets.empty.title')}>{t('assets.empty.description')}</EmptyState>}
              minWidth={720}
              columns={columns}
              rows={rows}
            />
          )}
        </Loaded>
      </PageCard>
      <NewAsset opened={isNewOpen} onClose={create.close} onFailure={manage.noteFailure} />
      <PeriodRunDialog
        title={t('assets.depreciation.modalTitle')}
        opened={isRunOpen}
        onClose={depreciation.close}
        description={t('assets.depreciation.description')}
        texts={{
          period: t('common.field.fiscalPeriod'),
          placeholder: t('assets.depreciation.periodPlaceholder'),
          option: (period) =>
            `${period.period_no} (${period.starts_on} → ${period.ends_on}) [${t(`common.option.${period.status}`)}]`,
          failed: {
            title: t('assets.depreciation.periodErrorTitle'),
            text: (error) => t('assets.depreciation.periodErrorDescription', { error }),
          },
          run: t('common.actions.post'),
        }}
        reason={(periodId) => periodId === null && t('assets.depreciation.periodPlaceholder')}
        run={run}
        onRun={run.press}
      />
    </Stack>
  );
}
