import { Button, type ButtonProps } from '@mantine/core';

/** One of several in every row of a table: quiet, so that the rows can be read. */
export const RowButton = (props: ButtonProps & { onClick(): void }) => (
  <Button size="compact-sm" px={5} variant="subtle" color="gray" c="inherit" {...props} />
);
