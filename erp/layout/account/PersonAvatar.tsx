import { Avatar } from '@mantine/core';
import { useAvatarPicture } from './avatarPicture';
import { useCurrentUser } from './useCurrentUser';

/** Shows the picture chosen on this device, otherwise the platform's picture or the initials. */
export function PersonAvatar({ size = 38 }: { size?: number }) {
  const { name, picture } = useCurrentUser();
  return (
    <Avatar src={useAvatarPicture() ?? picture} alt="" size={size} color="brand">
      {userInitials(name)}
    </Avatar>
  );
}

function userInitials(name: string): string {
  const words = name.trim().split(/\s+/).filter(Boolean);
  const ends = words.length > 1 ? [words[0], words.at(-1)] : words;
  return ends.map((word) => [...(word ?? '')][0]?.toUpperCase()).join('') || '?';
}
