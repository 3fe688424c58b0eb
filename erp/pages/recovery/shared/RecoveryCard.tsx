import { Card, Stack, Text, Title } from '@mantine/core';
import { type ReactNode, useEffect } from 'react';
import { useLocation } from 'react-router';
import type { RecoveryState } from '../../../frame/pause';
import { useSession } from '../../../frame/session';
import classes from './RecoveryCard.module.css';

interface RecoveryCardProps {
  title: string;
  description: string;
  children: ReactNode;
}

/** The layout of pages that work without a login, as the business is paused or deleted. */
export function RecoveryCard({ title, description, children }: RecoveryCardProps) {
  const { login } = (useLocation().state ?? {}) as RecoveryState;
  useEffect(() => {
    if (login) useSession.getState()[login]();
  }, [login]);
  return (
    <main className={classes.page}>
      <Card className={classes.card}>
        <Stack>
          <img src="/erp/logo.png" alt="" width={44} height={44} />
          <div>
            <Title order={1}>{title}</Title>
            <Text size="sm" c="dimmed">
              {description}
            </Text>
          </div>
          {children}
        </Stack>
      </Card>
    </main>
  );
}
