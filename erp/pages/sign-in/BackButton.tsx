import { Button } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import type { ReactNode } from 'react';

interface BackButtonProps {
  disabled: boolean;
  onClick(): void;
  children: ReactNode;
}

export const BackButton = (button: BackButtonProps) => (
  <Button
    variant="subtle"
    color="gray"
    leftSection={<IconArrowLeft size={16} stroke={1.6} className="erp-arrow" />}
    {...button}
  />
);
