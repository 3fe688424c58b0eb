import { Alert } from '@mantine/core';
import IconInfoCircle from '@tabler/icons-react/icons/IconInfoCircle';
import type { ReactNode } from 'react';

/** Replaces the buttons once the service has denied the user the permission to change anything here. */
export const NoPermissionNotice = ({ title, children }: { title: string; children: ReactNode }) => (
  <Alert color="brand" icon={<IconInfoCircle size={18} stroke={1.6} />} title={title}>
    {children}
  </Alert>
);
