import { ActionIcon } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import { BackLink } from '../../../shared/BackLink';

/** Link back to the list, as an open conversation replaces it. */
export const BackToList = ({ to, label }: { to: string; label: string }) => (
  <ActionIcon component={BackLink} to={to} aria-label={label}>
    <IconArrowLeft size={18} stroke={1.6} className="crm-arrow" />
  </ActionIcon>
);
