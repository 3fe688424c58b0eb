import { ActionIcon } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import { BackLink } from '../../../shared/BackLink';

/** On the phone, where a conversation takes the place of the list. */
export const BackToList = ({ to, label }: { to: string; label: string }) => (
  <ActionIcon component={BackLink} to={to} aria-label={label}>
    <IconArrowLeft size={18} stroke={1.6} className="crm-arrow" />
  </ActionIcon>
);
