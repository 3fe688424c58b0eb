import { Button, type ButtonProps, type ElementProps } from '@mantine/core';

interface NamedButtonProps extends ButtonProps, ElementProps<'button', keyof ButtonProps> {
  /** Identifies the row for screen readers, in addition to the button's text. */
  about: string;
}

/** A button that is in every row of a table. */
export const NamedButton = ({ about, children, ...button }: NamedButtonProps) => (
  <Button size="xs" aria-label={`${children}: ${about}`} {...button}>
    {children}
  </Button>
);
