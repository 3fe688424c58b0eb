import { Badge, Card, Group, Rating, Stack, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { companyQuery } from '../../api/companies';
import { CompanyAvatar } from '../../shared/CompanyAvatar';
import { GoBackLink } from '../../shared/GoBackLink';
import { MessageMerchantComposer } from '../../shared/MessageMerchantComposer';
import { QueryStatus } from '../../shared/QueryStatus';
import { useRouteId } from '../../shared/useRouteId';
import { RatingForm } from './RatingForm';
import { ReportCompany } from './ReportCompany';

export default function CompanyPage() {
  const id = useRouteId('tenantId');
  const query = useQuery(companyQuery(id));
  const company = query.data;
  if (!company) {
    return <QueryStatus query={query} missing={{ text: 'Company not found.', backTo: '/orders' }} />;
  }
  const { company_name, rating_average } = company;
  return (
    <Stack key={id} maw={520} align="stretch">
      <div>
        <GoBackLink to="/orders" />
        <Group wrap="nowrap" gap="sm" mt="xs">
          <CompanyAvatar name={company_name} logoUrl={company.logo_url} size={40} />
          <Title order={1} flex={1} miw={0} style={{ overflowWrap: 'anywhere' }}>
            {company_name}
          </Title>
          {company.active ? (
            <Badge color="teal" flex="none">
              Active
            </Badge>
          ) : (
            <Badge color="gray" flex="none">
              Inactive
            </Badge>
          )}
        </Group>
      </div>
      <Card>
        <Group gap="sm">
          {/* Hidden from screen readers, since the text says the same. */}
          <Rating readOnly fractions={2} value={rating_average ?? 0} size="md" aria-hidden />
          <Text size="sm" c="dimmed">
            {rating_average === null
              ? 'No ratings yet'
              : `${rating_average} (${company.rating_count} ratings)`}
          </Text>
        </Group>
      </Card>
      {company.can_rate ? (
        <RatingForm companyId={id} earlier={company.my_rating} />
      ) : (
        <Text size="sm" c="dimmed">
          Only customers with a delivered order from this company can rate it.
        </Text>
      )}
      <MessageMerchantComposer companyName={company_name} label="Message merchant" />
      <ReportCompany companyId={id} />
    </Stack>
  );
}
