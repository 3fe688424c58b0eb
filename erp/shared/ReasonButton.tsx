import { Button, type ButtonProps, Tooltip } from '@mantine/core';
import type { MouseEvent, ReactNode } from 'react';

interface ReasonButtonProps extends ButtonProps {
  /** Why the button is disabled, shown on hover and focus. False if it is enabled. */
  reason: string | false;
  type?: 'submit' | 'button';
  onClick?(event: MouseEvent): void;
  children: ReactNode;
}

/** A button that shows why it is disabled. The `disabled` attribute would also prevent the tooltip. */
export function ReasonButton({ reason, onClick, ...button }: ReasonButtonProps) {
  if (!reason) return <Button {...button} {...(onClick && { onClick })} />;
  return (
    <Tooltip label={reason} events={{ hover: true, focus: true, touch: true }}>
      <Button {...button} data-disabled aria-disabled onClick={(event) => event.preventDefault()} />
    </Tooltip>
  );
}
