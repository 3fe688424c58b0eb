import { Group, Text, Title } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import classes from './PageHead.module.css';

interface PageHeadProps {
  title: ReactNode;
  /** One line below the title. */
  note?: ReactNode;
  /** Above the title: the list or page that this one belongs to. */
  back?: { to: string; name: string };
  /** Buttons at the end. */
  children?: ReactNode;
}

/** The top of a page that is made of cards. */
export const PageHead = ({ title, note, back, children }: PageHeadProps) => (
  <Group justify="space-between" gap="sm" data-page-head>
    <div className={classes.text}>
      {back && (
        <Link to={back.to} className={classes.back}>
          <IconArrowLeft size={16} stroke={1.6} /> {back.name}
        </Link>
      )}
      <Title order={1}>{title}</Title>
      {note && (
        <Text size="sm" c="dimmed">
          {note}
        </Text>
      )}
    </div>
    {children && (
      <Group gap="xs" className={classes.end}>
        {children}
      </Group>
    )}
  </Group>
);
