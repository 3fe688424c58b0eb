import { Badge, Card, Chip, ColorSwatch, Group, SimpleGrid, Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../../common/office/Ltr';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatTaka } from '../../../../../common/office/values/amounts';
import { COMMISSION_STATUS_COLORS, COMMISSION_STATUSES } from '../../../../api/staff/commissions';
import {
  INCENTIVE_TYPE_COLORS,
  INCENTIVE_TYPE_LABEL_KEYS,
  INCENTIVE_TYPES,
  incentivesQuery,
  type MyIncentives,
} from '../../../../api/staff/incentives';
import { IncentiveTable } from './IncentiveTable';

export interface ChosenIncentives {
  type: string | null;
  status: string | null;
}

interface IncentivesPanelProps {
  chosen: ChosenIncentives;
  onChoose(chosen: ChosenIncentives): void;
}

export function IncentivesPanel({ chosen, onChoose }: IncentivesPanelProps) {
  const { t } = useTranslation();
  const { type, status } = chosen;
  const incentives = useQuery({ ...incentivesQuery({ status, type }), placeholderData: keepPreviousData });
  return (
    <Loaded query={incentives}>
      {({ results, totals, type_totals }) => (
        <>
          <SimpleGrid cols={{ base: 2, md: 4 }} mb="md">
            {INCENTIVE_TYPES.map((code) => (
              <Card key={code} padding="md">
                <Group gap={6} wrap="nowrap">
                  <ColorSwatch
                    size={8}
                    withShadow={false}
                    color={`var(--mantine-color-${INCENTIVE_TYPE_COLORS[code]}-6)`}
                  />
                  <Text size="sm" c="dimmed" truncate>
                    {t(INCENTIVE_TYPE_LABEL_KEYS[code])}
                  </Text>
                </Group>
                <Text fz={20} fw={600}>
                  <Ltr>{formatTaka(type_totals[code]?.net)}</Ltr>
                </Text>
                <Text size="xs" c="dimmed">
                  {t('myActivities.rowsCount', { count: type_totals[code]?.count ?? 0 })}
                </Text>
              </Card>
            ))}
          </SimpleGrid>
          <PageCard>
            <Pills
              value={type}
              onChange={(value) => onChoose({ ...chosen, type: value })}
              pills={INCENTIVE_TYPES.map((code) => ({
                value: code,
                label: t(INCENTIVE_TYPE_LABEL_KEYS[code]),
                count: type_totals[code]?.count,
              }))}
            />
            <Group gap="xs" my="md">
              {t('myActivities.paidTotal')}
              <Badge color="teal">{formatTaka(totals.paid?.net)}</Badge>
              {t('myActivities.pendingTotal')}
              <Badge color="orange">{formatTaka(pendingNet(totals))}</Badge>
              <Pills
                value={status}
                onChange={(value) => onChoose({ ...chosen, status: value })}
                pills={COMMISSION_STATUSES.map((code) => ({
                  value: code,
                  label: t(`myActivities.status.${code}`),
                  count: totals[code]?.count,
                  color: COMMISSION_STATUS_COLORS[code],
                }))}
              />
            </Group>
            <IncentiveTable rows={results} />
          </PageCard>
        </>
      )}
    </Loaded>
  );
}

const pendingNet = (totals: MyIncentives['totals']) =>
  COMMISSION_STATUSES.filter((status) => status !== 'paid').reduce(
    (sum, status) => sum + Number(totals[status]?.net ?? 0),
    0,
  );

interface PillsProps {
  value: string | null;
  onChange(value: string | null): void;
  pills: { value: string; label: string; count: number | undefined; color?: string }[];
}

/** Clicking the selected pill again clears the filter. */
function Pills({ value, onChange, pills }: PillsProps) {
  const { t } = useTranslation();
  return (
    <Group gap="xs">
      <Chip size="xs" checked={value === null} onChange={() => onChange(null)}>
        {t('myActivities.filterAll')}
      </Chip>
      {pills.map((pill) => (
        <Chip
          key={pill.value}
          size="xs"
          {...(pill.color && { color: pill.color })}
          checked={value === pill.value}
          onChange={(checked) => onChange(checked ? pill.value : null)}
        >
          {pill.label}
          {pill.count ? ` (${pill.count})` : ''}
        </Chip>
      ))}
    </Group>
  );
}
