import { Card, Group, SimpleGrid, Text, ThemeIcon } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import IconClock from '@tabler/icons-react/icons/IconClock';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useToday } from '../../../../../common/values/useToday';
import { agingQueries } from '../../../../api/sales/aging';
import { useTranslation } from '../../../../frame/useTranslation';
import { MoneyText } from '../../../../shared/MoneyText';
import { arAgingBucketStyle } from './invoiceAging';

/** Today's receivables by days overdue. */
export function AgingCards() {
  const { t } = useTranslation();
  const aging = useQuery(agingQueries.receivables(useToday()));
  return (
    <Loaded query={aging} skeleton={<SimpleGrid h={70} />} failedTitle={t('ar.agingTab.errorTitle')}>
      {({ buckets, bucket_totals }) => (
        <SimpleGrid cols={{ base: 2, sm: 4 }} spacing={{ base: 10, sm: 'md' }}>
          {buckets.map((name, index) => (
            <AgingBucketCard key={name} name={name} total={bucket_totals[name] ?? '0'} index={index} />
          ))}
        </SimpleGrid>
      )}
    </Loaded>
  );
}

const ICONS: Record<string, typeof IconClock> = { orange: IconAlertTriangle, red: IconAlertCircle };

interface AgingBucketCardProps {
  name: string;
  total: string;
  index: number;
}

function AgingBucketCard({ name, total, index }: AgingBucketCardProps) {
  const { t } = useTranslation();
  const { label, color } = arAgingBucketStyle(name, t);
  const Icon = ICONS[color] ?? IconClock;
  return (
    <Card
      padding={12}
      style={
        index > 1
          ? { borderColor: `color-mix(in srgb, var(--mantine-color-${color}-6) 55%, transparent)` }
          : {}
      }
    >
      <Group gap="sm" wrap="nowrap">
        <ThemeIcon variant="light" color={color} size={32} visibleFrom="sm">
          <Icon size={18} stroke={1.6} />
        </ThemeIcon>
        <div>
          <Text size="xs" fw={600} c="dimmed" tt="uppercase">
            {label}
          </Text>
          <Text fw={700} fz={18} lh={1.4}>
            <MoneyText value={total} suffix="BDT" />
          </Text>
        </div>
      </Group>
    </Card>
  );
}
