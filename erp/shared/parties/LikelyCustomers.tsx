import { Button, Group } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { agingQueries } from '../../api/sales/aging';
import { MoneyText } from '../MoneyText';

const SHOWN = 5;

interface LikelyCustomersProps {
  onChoose(partyId: number): void;
  justify?: 'center';
}

/** Buttons for the customers with the highest debts, as they are selected most often. The field has all others. */
export function LikelyCustomers({ onChoose, justify }: LikelyCustomersProps) {
  const { data, error, refetch } = useQuery(agingQueries.receivables());
  const owing = data?.parties
    .filter(({ total }) => Number(total) > 0)
    .sort((one, other) => Number(other.total) - Number(one.total))
    .slice(0, SHOWN);
  if (!data) return <FailureAlert error={error} onRetry={refetch} />;
  if (!owing?.length) return null;
  return (
    <Group gap="xs" justify={justify}>
      {owing.map(({ party_id, party_name, total }) => (
        <Button key={party_id} onClick={() => onChoose(party_id)} rightSection={<MoneyText value={total} />}>
          <bdi>{party_name}</bdi>
        </Button>
      ))}
    </Group>
  );
}
