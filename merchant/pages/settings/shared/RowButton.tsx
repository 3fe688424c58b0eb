import { Button, type ButtonProps } from '@mantine/core';

/** One of several buttons in each row of a table. Unobtrusive, so that the rows stay readable. */
export const RowButton = (props: ButtonProps & { onClick(): void }) => (
  <Button size="compact-sm" px={5} variant="subtle" color="gray" c="inherit" {...props} />
);
