import { Avatar, type MantineColor } from '@mantine/core';
import { partyInitials } from './partyInitials';

/** Hidden from screen readers, as the party's name is next to it. */
export function PartyAvatar({ name, color }: { name: string; color: MantineColor }) {
  const letters = partyInitials(name);
  // Two Bengali conjuncts may be as wide as four other letters.
  const fontSize = letters.length > 4 ? 10 : undefined;
  return (
    <Avatar size={32} color={color} aria-hidden styles={{ placeholder: { whiteSpace: 'nowrap', fontSize } }}>
      {letters}
    </Avatar>
  );
}
