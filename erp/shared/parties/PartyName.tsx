import { Text } from '@mantine/core';
import { usePartyName } from './usePartyName';

/** Whose document it is, in a row of a list. */
export const PartyName = ({ id }: { id: number }) => (
  <Text fw={600} dir="auto">
    {usePartyName(id)}
  </Text>
);
