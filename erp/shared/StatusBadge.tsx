import { Badge, type BadgeProps } from '@mantine/core';
import { statusColor } from './statusTones';

interface StatusBadgeProps extends BadgeProps {
  status: string;
  /** The translated status. By default, the code is shown as it is. */
  label?: string | undefined;
}

export const StatusBadge = ({ status, label, ...badge }: StatusBadgeProps) => (
  <Badge {...badge} color={statusColor(status)}>
    {label ?? status}
  </Badge>
);
