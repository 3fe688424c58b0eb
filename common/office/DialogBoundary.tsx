import { Loader, Modal } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import { type ReactNode, useState } from 'react';
import { Boundary } from '../loading/Boundary';
import classes from './DialogBoundary.module.css';
import { useLocalize } from './words';

interface DialogBoundaryProps {
  opened: boolean;
  onClose(): void;
  children: ReactNode;
}

/**
 * For a dialog that is loaded when it is first opened. If that fails, the error shows in a dialog too; opening it again
 * is another attempt.
 */
export function DialogBoundary({ opened, onClose, children }: DialogBoundaryProps) {
  const localize = useLocalize();
  // A dialog that is mounted open doesn't know where the focus was.
  useFocusReturn({ opened });
  const [last, setLast] = useState({ opened, round: 0 });
  if (opened !== last.opened) setLast({ opened, round: opened ? last.round + 1 : last.round });
  return (
    <Boundary
      attempt={last.round}
      onClose={onClose}
      waiting={opened && <Loader className={classes.wheel} role="status" aria-label={localize('loading')} />}
      frame={(failure) => (
        <Modal
          opened={opened}
          onClose={onClose}
          withCloseButton={false}
          padding={0}
          attributes={{ content: { 'aria-label': localize('error') } }}
        >
          {failure}
        </Modal>
      )}
    >
      {children}
    </Boundary>
  );
}
