import { Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { companyQueries } from '../../api/administration/companies';

/** A company's id and name. */
export function CompanyById({ id }: { id: number }) {
  const name = useQuery(companyQueries.active()).data?.find((company) => company.id === id)?.name;
  return (
    <span>
      #{id}
      {name && (
        <Text span size="sm" c="dimmed">
          {' '}
          <bdi>{name}</bdi>
        </Text>
      )}
    </span>
  );
}
