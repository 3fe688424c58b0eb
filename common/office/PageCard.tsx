import { Card, Group, Title } from '@mantine/core';
import { type ReactNode, useId } from 'react';
import { Fold } from './Fold';
import classes from './PageCard.module.css';

interface PageCardProps {
  title?: ReactNode;
  /** Shown at the end of the title's line, such as buttons or a badge. */
  end?: ReactNode;
  /** Red, for destructive actions. */
  isDanger?: boolean;
  /** Collapsed at first, for content that is rarely needed. */
  isFolded?: boolean;
  children: ReactNode;
}

/** A section of a page. With a title it is a named region. */
export function PageCard({ title, end, isDanger = false, isFolded = false, children }: PageCardProps) {
  const titleId = useId();
  const heading = (
    <Title order={2} size="h3" id={titleId} c={isDanger ? 'var(--mantine-color-error)' : undefined}>
      {title}
    </Title>
  );
  return (
    <Card
      component="section"
      data-page-card
      aria-labelledby={title ? titleId : undefined}
      className={classes.card}
      style={isDanger ? { borderColor: 'var(--mantine-color-error)' } : undefined}
      padding="var(--card-space)"
    >
      {isFolded ? (
        <Fold fillsCard title={heading}>
          {children}
        </Fold>
      ) : (
        <>
          {title && (
            <Group justify="space-between" gap="xs" mih={30} mb={children ? 'sm' : 0}>
              {heading}
              {end && <Group gap="xs">{end}</Group>}
            </Group>
          )}
          {children}
        </>
      )}
    </Card>
  );
}
