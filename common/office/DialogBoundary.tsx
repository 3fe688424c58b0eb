import { Loader, Modal } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import { type ReactNode, useState } from 'react';
import { Boundary } from '../loading/Boundary';
import classes from './DialogBoundary.module.css';
import { useSay } from './words';

interface DialogBoundaryProps {
  opened: boolean;
  onClose(): void;
  children: ReactNode;
}

/**
 * Stands around a dialog that is loaded when it is first opened. One that cannot be loaded says so in a dialog too, where
 * one looks after the press; opening it again is another attempt.
 */
export function DialogBoundary({ opened, onClose, children }: DialogBoundaryProps) {
  const say = useSay();
  // A dialog that comes only now does not know where the keyboard was.
  useFocusReturn({ opened });
  const [last, setLast] = useState({ opened, round: 0 });
  if (opened !== last.opened) setLast({ opened, round: opened ? last.round + 1 : last.round });
  return (
    <Boundary
      attempt={last.round}
      onClose={onClose}
      waiting={opened && <Loader className={classes.wheel} role="status" aria-label={say('loading')} />}
      frame={(failure) => (
        <Modal
          opened={opened}
          onClose={onClose}
          withCloseButton={false}
          padding={0}
          attributes={{ content: { 'aria-label': say('error') } }}
        >
          {failure}
        </Modal>
      )}
    >
      {children}
    </Boundary>
  );
}
