import { Alert, Box } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';

interface ManagedSectionProps {
  title: string;
  /** Whether the user may manage this section. */
  probe: UseQueryResult<boolean>;
  refused: { title: string; text: string };
  /** Shown even without the permission. */
  note?: ReactNode;
  children: ReactNode;
}

export const ManagedSection = ({ title, probe, refused, note, children }: ManagedSectionProps) => (
  <PageCard title={title}>
    {note && <Box mb="sm">{note}</Box>}
    <Loaded query={probe}>
      {(isAllowed) =>
        isAllowed ? (
          children
        ) : (
          <Alert color="red" title={refused.title}>
            {refused.text}
          </Alert>
        )
      }
    </Loaded>
  </PageCard>
);
