import { Avatar, type MantineColor } from '@mantine/core';
import { partyInitials } from './partyInitials';

/** The party's name stands beside it, so nobody has to hear the letters. */
export const PartyAvatar = ({ name, color }: { name: string; color: MantineColor }) => (
  <Avatar size={32} color={color} aria-hidden>
    {partyInitials(name)}
  </Avatar>
);
