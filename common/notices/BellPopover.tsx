import { ActionIcon, Paper, Popover, Stack, Text } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import { MessageBody } from './MessageBody';
import { UnreadBadge } from './UnreadBadge';

interface BellEntry {
  id: number;
  title: string;
  body?: string | null | undefined;
  link?: string | null | undefined;
  date: string;
  unread: boolean;
}

interface BellPopoverProps {
  /** Name of the button and heading of the list. */
  label: string;
  icon: TablerIcon;
  compact: boolean;
  testId?: string | undefined;
  unread: number;
  entries: readonly BellEntry[];
  emptyText: string;
  /** Shown above the previous entries if the list could not be loaded. */
  failure?: string | undefined;
  /** Mark entries as read here, not on opening: they stay marked as new while the list is open. */
  onClose(): void;
}

/** A counter in the header that opens a list of messages. */
export function BellPopover({ icon: Icon, ...props }: BellPopoverProps) {
  return (
    <Popover width={340} position="bottom-end" withArrow trapFocus returnFocus onClose={props.onClose}>
      <UnreadBadge count={props.unread}>
        <Popover.Target>
          <ActionIcon aria-label={props.label} title={props.label} data-testid={props.testId}>
            <Icon size={props.compact ? 16 : 18} stroke={1.6} />
          </ActionIcon>
        </Popover.Target>
      </UnreadBadge>
      <Popover.Dropdown>
        <Stack gap="xs">
          <Text fw={600}>{props.label}</Text>
          {props.failure && (
            <Text size="sm" c="red" role="alert">
              {props.failure}
            </Text>
          )}
          {props.entries.length === 0 ? (
            !props.failure && (
              <Text size="sm" c="dimmed">
                {props.emptyText}
              </Text>
            )
          ) : (
            <Stack
              role="list"
              aria-label={props.label}
              tabIndex={0}
              gap="xs"
              mah={360}
              style={{ overflowY: 'auto' }}
            >
              {props.entries.map((entry) => (
                <Entry key={entry.id} {...entry} />
              ))}
            </Stack>
          )}
        </Stack>
      </Popover.Dropdown>
    </Popover>
  );
}

function Entry({ title, body, link, date, unread }: BellEntry) {
  return (
    <Paper
      role="listitem"
      withBorder
      p="xs"
      style={{ flexShrink: 0 }}
      bg={unread ? 'color-mix(in srgb, var(--mantine-color-teal-6) 10%, transparent)' : undefined}
    >
      <Text size="sm" fw={600}>
        <bdi>{title}</bdi>
        {unread && (
          <Text span size="xs" fw={600} c="red" ms={6}>
            NEW
          </Text>
        )}
      </Text>
      <MessageBody body={body} link={link} />
      {date && (
        <Text size="xs" c="dimmed">
          <bdi dir="ltr">{date}</bdi>
        </Text>
      )}
    </Paper>
  );
}
