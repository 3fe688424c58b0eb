/*
 * Renders a subtle button as a router link. It leads to the given path, not to the previous
 * history entry.
 */
import { Button } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import { Link } from 'react-router';

export const GoBackLink = ({ to }: { to: string }) => (
  <Button
    component={Link}
    to={to}
    variant="subtle"
    color="gray"
    c="dimmed"
    px={4}
    ms={-4}
    leftSection={<IconArrowLeft size={16} stroke={1.6} />}
  >
    Go back
  </Button>
);
