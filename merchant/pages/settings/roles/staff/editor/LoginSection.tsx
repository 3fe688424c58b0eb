import { Alert, Button, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import classes from './StaffEditor.module.css';

interface LoginSectionProps {
  title: string;
  text: ReactNode;
  openText: string;
  /** What the last change brought. */
  success: string | null;
  onOpen(): void;
  /** Takes the place of the line while it is open. */
  form: ReactNode;
}

/** A line with a button that opens a form of its own: it is not saved with the fields above. */
export function LoginSection({ title, text, openText, success, onOpen, form }: LoginSectionProps) {
  return (
    <section className={classes.section} aria-label={title}>
      {form || (
        <div className={classes.line}>
          <div className={classes.words}>
            <Text fw={500}>{title}</Text>
            <Text size="sm" c="dimmed">
              {text}
            </Text>
          </div>
          <Button onClick={onOpen}>{openText}</Button>
        </div>
      )}
      {success && (
        <Alert color="teal" role="status" mt="sm">
          {success}
        </Alert>
      )}
    </section>
  );
}
