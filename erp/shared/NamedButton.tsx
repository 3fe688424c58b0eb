import { Button, type ButtonProps, type ElementProps } from '@mantine/core';

interface NamedButtonProps extends ButtonProps, ElementProps<'button', keyof ButtonProps> {
  /** What its row is about: whoever cannot see the row hears it with the button's own text. */
  about: string;
}

/** Stands in every row of a table. */
export const NamedButton = ({ about, children, ...button }: NamedButtonProps) => (
  <Button size="xs" aria-label={`${children}: ${about}`} {...button}>
    {children}
  </Button>
);
