import { Text } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { usePartyName } from '../../../shared/parties/usePartyName';
import classes from './rows.module.css';

/** What the lists of quotes and receipts have in common. */

export const PartyCell = ({ id }: { id: number }) => (
  <Text fw={600} dir="auto">
    {usePartyName(id)}
  </Text>
);

export const DayCell = ({ day }: { day: string }) => (
  <Text span ff="monospace" fz={13} style={{ whiteSpace: 'nowrap' }}>
    <Ltr>{day}</Ltr>
  </Text>
);

export const NumberCell = ({ name, day }: { name: string; day: string }) => (
  <>
    <Text span ff="monospace" fz={13}>
      <Ltr>{name}</Ltr>
    </Text>
    <span className={classes.onPhone}>
      {' · '}
      <DayCell day={day} />
    </span>
  </>
);
