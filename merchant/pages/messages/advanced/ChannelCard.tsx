import { Badge, Card, Group, Title } from '@mantine/core';
import { type ReactNode, useId } from 'react';
import { useTranslation } from 'react-i18next';
import { ChannelIcon } from '../shared/ChannelIcon';

interface ChannelCardProps {
  channel: string;
  title: string;
  /** Undefined until loaded. */
  isConnected: boolean | undefined;
  children: ReactNode;
}

/** A messaging channel and its connection status. */
export function ChannelCard({ channel, title, isConnected, children }: ChannelCardProps) {
  const { t } = useTranslation();
  const titleId = useId();
  return (
    <Card component="section" aria-labelledby={titleId} padding="md">
      <Group gap="sm" wrap="nowrap" mb="sm">
        <ChannelIcon channel={channel} label={title} size={28} />
        <Title order={3} id={titleId} flex={1}>
          {title}
        </Title>
        {isConnected !== undefined && (
          <Badge color={isConnected ? 'teal' : 'gray'}>
            {t(isConnected ? 'inbox.chConnected' : 'inbox.chNotConnected')}
          </Badge>
        )}
      </Group>
      {children}
    </Card>
  );
}
