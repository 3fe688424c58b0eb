import { Text } from '@mantine/core';
import { usePartyName } from './usePartyName';

export const PartyName = ({ id }: { id: number }) => (
  <Text fw={600} dir="auto">
    {usePartyName(id)}
  </Text>
);
