import { Avatar } from '@mantine/core';
import { assetUrl } from '../frame/assetUrl';

interface CompanyAvatarProps {
  name: string;
  logoUrl: string | null;
  size?: number;
}

/** A company's logo or its initials. Hidden from screen readers, since the name is beside it. */
export function CompanyAvatar({ name, logoUrl, size = 32 }: CompanyAvatarProps) {
  return (
    <Avatar src={assetUrl(logoUrl)} name={name} alt="" size={size} radius="sm" color="teal" aria-hidden />
  );
}
