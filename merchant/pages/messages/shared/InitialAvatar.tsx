import { Avatar } from '@mantine/core';
import { resolveMediaUrl } from '../../../frame/client';
import { avatarColor } from './avatarColor';

interface InitialAvatarProps {
  name: string;
  photoUrl?: string | null;
  size?: number;
}

/** A person's photo, or the first letter of their name on a colour that is derived from the name. */
export function InitialAvatar({ name, photoUrl, size = 44 }: InitialAvatarProps) {
  const [initial = '?'] = name.trim();
  return (
    <Avatar
      src={resolveMediaUrl(photoUrl)}
      alt=""
      size={size}
      radius="50%"
      styles={{ placeholder: { background: avatarColor(name || '?'), color: '#fff' } }}
    >
      {initial.toUpperCase()}
    </Avatar>
  );
}
