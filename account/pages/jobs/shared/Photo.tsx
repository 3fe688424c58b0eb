import { Avatar } from '@mantine/core';
import { absoluteAssetUrl } from '../../../frame/client';

/** Falls back to a grey circle. */
export const Photo = ({ address, size }: { address: string; size: number }) => (
  <Avatar src={address ? absoluteAssetUrl(address) : null} size={size} radius="50%" alt="" />
);
