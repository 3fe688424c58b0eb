import { Badge } from '@mantine/core';

export function UnreadBadge({ count }: { count: number }) {
  if (count <= 0) return null;
  return (
    <Badge variant="filled" color="red" size="sm" radius="xl" px={6}>
      {count > 99 ? '99+' : count}
    </Badge>
  );
}
