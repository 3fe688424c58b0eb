import { Button, type ButtonProps } from '@mantine/core';
import type { ReactNode } from 'react';
import { FailureAlert } from '../../failures/FailureAlert';
import type { PressableChange } from './useChange';

interface ChangeButtonProps<Input> extends ButtonProps {
  change: PressableChange<Input>;
  input: Input;
  children: ReactNode;
}

/** The button that makes a change, with its failure beside it. */
export function ChangeButton<Input>({ change, input, children, ...button }: ChangeButtonProps<Input>) {
  return (
    <>
      <Button {...button} loading={change.isPending} onClick={() => change.press(input)}>
        {children}
      </Button>
      <FailureAlert error={change.error} />
    </>
  );
}
