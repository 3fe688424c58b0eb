import { Button, Divider, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { type CampaignCostLedger, campaignQueries } from '../../api/inbox/campaigns';
import { ExactFigure } from '../../shared/catalogue/ExactFigure';
import { ScrollIntoView } from '../../shared/ScrollIntoView';
import { LongTable } from '../../shared/table/LongTable';
import { CampaignContactsPanel } from './CampaignContactsPanel';

/** Costs and recipients of a campaign. */
export function CostLedger({ id, onClose }: { id: number; onClose: () => void }) {
  const { t } = useTranslation();
  const ledger = useQuery(campaignQueries.cost(id));
  return (
    <ScrollIntoView id={id}>
      <PageCard
        title={t('campaigns.ledger')}
        end={
          <Button size="xs" onClick={onClose}>
            {t('common.back')}
          </Button>
        }
      >
        <Loaded query={ledger}>{(costs) => <SendCounts ledger={costs} />}</Loaded>
        <Divider my="md" />
        <CampaignContactsPanel campaignId={id} />
      </PageCard>
    </ScrollIntoView>
  );
}

function SendCounts({
  ledger: { code, cost_total: total, send_count: count, sends },
}: {
  ledger: CampaignCostLedger;
}) {
  const { t } = useTranslation();
  return (
    <>
      <Text fw={500} mb="sm">
        {t('campaigns.ledgerSummary', { code, total, count })}
      </Text>
      <LongTable
        minWidth={560}
        maxHeight={420}
        rows={sends}
        empty={t('campaigns.emptySends')}
        columns={[
          { head: t('campaigns.sendId'), phone: [1, 'start', 'named'], cell: ({ id }) => <Ltr>{id}</Ltr> },
          { head: t('campaigns.channel'), phone: [1, 'next'], cell: ({ channel }) => channel },
          {
            head: t('campaigns.costAmt'),
            phone: [1, 'end'],
            end: true,
            cell: ({ cost_amt }) => (
              <b>
                <ExactFigure value={cost_amt} strong />
              </b>
            ),
          },
          { head: t('campaigns.status'), phone: [2, 'end'], cell: ({ status }) => status },
          {
            head: t('campaigns.providerUid'),
            phone: [2, 'start'],
            cell: ({ provider_msg_uid }) => <Ltr>{provider_msg_uid ?? '—'}</Ltr>,
          },
        ]}
      />
    </>
  );
}
