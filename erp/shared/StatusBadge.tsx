import { Badge, type BadgeProps } from '@mantine/core';
import { statusColor } from './statusTones';

interface StatusBadgeProps extends BadgeProps {
  status: string;
  /** What people read; else the code as it came. */
  label?: string | undefined;
}

export const StatusBadge = ({ status, label, ...badge }: StatusBadgeProps) => (
  <Badge {...badge} color={statusColor(status)}>
    {label ?? status}
  </Badge>
);
