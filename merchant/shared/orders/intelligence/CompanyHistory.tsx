import { Badge, Group, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { CustomerIntelligence } from '../../../api/orders/customerIntelligence';

interface CompanyHistoryProps {
  company: string | undefined;
  record: CustomerIntelligence | undefined;
}

/** The customer's orders at this company, shown if no courier has data for the phone number. */
export function CompanyHistory({ company, record }: CompanyHistoryProps) {
  const { t } = useTranslation();
  const companyRecord = record?.my_company;
  const isKnownElsewhere = (record?.network?.total ?? 0) > 0;
  return (
    <Stack gap={6} align="center" ta="center" py="xs" px="md">
      <Text size="sm" fw={600} c="indigo">
        <bdi>{company || t('customerIntelligence.myCompany')}</bdi>
      </Text>
      {companyRecord && companyRecord.total > 0 ? (
        <CustomerOrderStats stats={companyRecord} />
      ) : (
        <Text size="sm" c="dimmed">
          {!companyRecord && t('customerIntelligence.loading')}
          {companyRecord && isKnownElsewhere && t('customerIntelligence.noHistoryNetwork')}
          {companyRecord && !isKnownElsewhere && t('customerIntelligence.noHistory')}
        </Text>
      )}
    </Stack>
  );
}

function CustomerOrderStats({ stats }: { stats: NonNullable<CustomerIntelligence['my_company']> }) {
  const { t } = useTranslation();
  return (
    <Group gap={6} justify="center">
      <Badge size="lg" color="gray">
        {t('customerIntelligence.total', { count: stats.total })}
      </Badge>
      <Badge size="lg" color="green">
        {t('customerIntelligence.delivered', { count: stats.delivered })}
      </Badge>
      <Badge size="lg" color="red">
        {t('customerIntelligence.cancelled', { count: stats.cancelled })}
      </Badge>
      {stats.returned > 0 && (
        <Badge size="lg" color="orange">
          {t('customerIntelligence.returned', { count: stats.returned })}
        </Badge>
      )}
      <Badge size="lg" color="blue">
        {t('customerIntelligence.inProgress', { count: stats.in_progress })}
      </Badge>
      {stats.success_rate != null && (
        <Badge size="lg" color="teal" variant="filled">
          {t('customerIntelligence.successRate', { rate: stats.success_rate })}
        </Badge>
      )}
    </Group>
  );
}
