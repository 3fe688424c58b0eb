import { Avatar } from '@mantine/core';
import { absoluteAssetUrl } from '../../../frame/client';

/** A grey circle for those without one. */
export const Photo = ({ address, size }: { address: string; size: number }) => (
  <Avatar src={address ? absoluteAssetUrl(address) : null} size={size} radius="50%" alt="" />
);
