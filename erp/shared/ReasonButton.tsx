import { Button, type ButtonProps, Tooltip } from '@mantine/core';
import type { MouseEvent, ReactNode } from 'react';

interface ReasonButtonProps extends ButtonProps {
  /** Why it cannot be pressed now; it says so when it is pointed at or has the focus. */
  reason: string | false;
  type?: 'submit' | 'button';
  onClick?(event: MouseEvent): void;
  children: ReactNode;
}

/** A button that tells why it is off. The browser's own way of switching it off would also hide the reason. */
export function ReasonButton({ reason, onClick, ...button }: ReasonButtonProps) {
  if (!reason) return <Button {...button} {...(onClick && { onClick })} />;
  return (
    <Tooltip label={reason} events={{ hover: true, focus: true, touch: true }}>
      <Button {...button} data-disabled aria-disabled onClick={(event) => event.preventDefault()} />
    </Tooltip>
  );
}
