import { Badge, Card, Group, Loader, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { phonesQuery } from '../../api/me';
import { useMe } from '../../shared/useMe';

/** All phone numbers whose orders are shown. */
export function PhoneNumbers() {
  const me = useMe();
  const phones = useQuery(phonesQuery());
  return (
    <>
      <Missing query={me} />
      {me.data && <PhoneNumber phone={me.data.phone} color="teal" mark="Primary number" />}
      <Missing query={phones} />
      {phones.data?.map(({ id, phone }) => (
        <PhoneNumber key={id} phone={phone} color="blue" mark="Verified" />
      ))}
    </>
  );
}

interface MissingProps {
  query: { isPending: boolean; data: unknown; error: unknown; refetch(): void };
}

function Missing({ query }: MissingProps) {
  if (query.isPending) return <Loader size="sm" />;
  return query.data ? null : <FailureAlert error={query.error} onRetry={query.refetch} />;
}

const PhoneNumber = ({ phone, color, mark }: { phone: string; color: string; mark: string }) => (
  <Card py="sm">
    <Group justify="space-between">
      <Text fw={600} style={{ fontVariantNumeric: 'tabular-nums' }}>
        {phone}
      </Text>
      <Badge color={color}>{mark}</Badge>
    </Group>
  </Card>
);
