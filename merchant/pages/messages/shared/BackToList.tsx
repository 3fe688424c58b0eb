import { ActionIcon } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import type { MouseEvent } from 'react';
import { Link, useLocation, useNavigate } from 'react-router';

/** Goes with the way from a list to one of its conversations. */
export const FROM_LIST = { isFromList: true };

/** Whoever came from the list gets it back at the place where they left it. */
export function BackToList({ to, label }: { to: string; label: string }) {
  const navigate = useNavigate();
  const { state } = useLocation();
  function goBack(event: MouseEvent) {
    const isPlain = !event.ctrlKey && !event.metaKey && !event.shiftKey;
    if (!isPlain || !(state as Partial<typeof FROM_LIST> | null)?.isFromList) return;
    event.preventDefault();
    navigate(-1);
  }
  return (
    <ActionIcon component={Link} to={to} aria-label={label} onClick={goBack}>
      <IconArrowLeft size={18} stroke={1.6} className="crm-arrow" />
    </ActionIcon>
  );
}
