import { Anchor, Paper, Stack, Text, Title, VisuallyHidden } from '@mantine/core';
import type { ReactNode } from 'react';
import { Link } from 'react-router';

interface AuthCardProps {
  title: string;
  subtitle?: string;
  children: ReactNode;
}

/** A page with a single card: sign-in, sign-up and the targets of links in mails. */
export function AuthCard({ title, subtitle, children }: AuthCardProps) {
  return (
    <Paper w="100%" maw={380} p="lg">
      <VisuallyHidden component="h1">Brimvale Account</VisuallyHidden>
      <Title order={2} size="h1">
        {title}
      </Title>
      {subtitle && (
        <Text size="sm" c="dimmed" mt={4}>
          {subtitle}
        </Text>
      )}
      <Stack mt="md">{children}</Stack>
    </Paper>
  );
}

interface OtherWayProps {
  question: string;
  to: string;
  /** Page to open after signing in there. */
  next?: string | undefined;
  label: string;
}

/** Last line of a card: a question with a link, such as "Already verified? Log in". */
export function AuthCardFooter({ question, to, next, label }: OtherWayProps) {
  return (
    <Text size="sm" ta="center">
      {question}{' '}
      <Anchor component={Link} to={to} state={next ? { next } : null} fw={500}>
        {label}
      </Anchor>
    </Text>
  );
}
