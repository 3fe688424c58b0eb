import { ActionIcon, Tooltip } from '@mantine/core';
import type { Icon } from '@tabler/icons-react';
import { memo } from 'react';

interface ToolbarIconButtonProps {
  label: string;
  icon: Icon;
  onClick(): void;
  disabled?: boolean;
  color?: string;
}

export const ToolbarIconButton = memo(function ToolbarIconButton({
  label,
  icon: Picture,
  color,
  ...button
}: ToolbarIconButtonProps) {
  return (
    <Tooltip label={label} position="bottom" withArrow>
      <ActionIcon aria-label={label} c={color} {...button}>
        <Picture size={16} stroke={1.6} />
      </ActionIcon>
    </Tooltip>
  );
});
