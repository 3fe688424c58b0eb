import { Text } from '@mantine/core';
import { Code } from '../../../shared/Code';
import { usePartyName } from '../../../shared/parties/usePartyName';
import classes from './rows.module.css';

/** What the lists of quotes and receipts have in common. */

export const PartyCell = ({ id }: { id: number }) => (
  <Text fw={600} dir="auto">
    {usePartyName(id)}
  </Text>
);

export const NumberCell = ({ name, day }: { name: string; day: string }) => (
  <>
    <Code>{name}</Code>
    <span className={classes.onPhone}>
      {' · '}
      <Code>{day}</Code>
    </span>
  </>
);
