import { NativeSelect } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { getChoices } from '../../../../common/office/form/getChoices';
import { statusDefinitionLabel } from '../../../api/sales/statusDefinitions';
import { tellysalesQueries } from '../../../api/sales/telesales';
import { CAMPAIGN_TAB } from './tellysalesView';
import type { TellysalesBoard } from './useTellysalesBoard';

/** Filters that only apply to leads. */
export function LeadFilters({ view, set }: Pick<TellysalesBoard['address'], 'view' | 'set'>) {
  const { t } = useTranslation();
  const statuses = getChoices(useQuery(tellysalesQueries.leadStatuses()));
  const isCampaign = view.bucket === CAMPAIGN_TAB;
  return (
    <>
      <NativeSelect
        label={t('tellysales.sourceLabel')}
        value={isCampaign ? 'campaign' : view.lead_source}
        // Selecting another source leaves the tab for campaign leads.
        onChange={(event) => set({ lead_source: event.currentTarget.value, bucket: 'raw_data' })}
        data={[
          { value: 'all', label: t('tellysales.sourceAll') },
          { value: 'campaign', label: t('tellysales.sourceCampaign') },
          { value: 'bulk_upload', label: t('tellysales.sourceBulkUpload') },
        ]}
      />
      <NativeSelect
        label={t('tellysales.subStatusLabel')}
        {...statuses.field}
        value={view.sub_status}
        onChange={(event) => set({ sub_status: event.currentTarget.value })}
        data={[
          { value: 'all', label: t('tellysales.subStatusAll') },
          ...statuses.all.map((status) => ({
            value: status.code,
            label: statusDefinitionLabel(status, t, 'tellysales'),
          })),
        ]}
      />
      <NativeSelect
        label={t('tellysales.sortBy')}
        value={view.sort}
        onChange={(event) => set({ sort: event.currentTarget.value })}
        data={[
          { value: 'recent', label: t('tellysales.sortRecent') },
          { value: 'sub_status', label: t('tellysales.sortSubStatus') },
        ]}
      />
    </>
  );
}
