import { Avatar, type MantineColor } from '@mantine/core';
import { partyInitials } from './partyInitials';

/** The party's name stands beside it, so nobody has to hear the letters. */
export function PartyAvatar({ name, color }: { name: string; color: MantineColor }) {
  const letters = partyInitials(name);
  // Two joined letters of Bengali may be as wide as four others.
  const fontSize = letters.length > 4 ? 10 : undefined;
  return (
    <Avatar size={32} color={color} aria-hidden styles={{ placeholder: { whiteSpace: 'nowrap', fontSize } }}>
      {letters}
    </Avatar>
  );
}
