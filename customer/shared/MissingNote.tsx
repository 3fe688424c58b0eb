import { Stack, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { GoBackLink } from './GoBackLink';

/** For the address of something that is not there, or not there for this person. */
export const MissingNote = ({ backTo, children }: { backTo: string; children: ReactNode }) => (
  <Stack align="start">
    <Text c="dimmed">{children}</Text>
    <GoBackLink to={backTo} />
  </Stack>
);
