import { Avatar } from '@mantine/core';
import { type StaffMember, staffStatus } from '../../../../api/staff/staff';
import { resolveMediaUrl } from '../../../../frame/client';
import { staffInitials } from './staffRules';

/** Paler for inactive staff. */
export const StaffAvatar = ({ member, size }: { member: StaffMember; size: number }) => (
  <Avatar
    src={resolveMediaUrl(member.avatar_url)}
    alt=""
    size={size}
    color={staffStatus(member) === 'active' ? 'brand' : 'gray'}
  >
    {staffInitials(member)}
  </Avatar>
);
