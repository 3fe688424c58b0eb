import { Alert, Button, Text } from '@mantine/core';
import { type ReactNode, useState } from 'react';
import classes from './StaffEditor.module.css';

interface LoginSectionProps {
  title: string;
  text: ReactNode;
  openText: string;
  /** Replaces the line while it is open. `succeed` closes it and shows a success message. */
  form(close: () => void, succeed: (text: string) => void): ReactNode;
}

/** A line with a button that opens a separate form, which isn't saved with the fields above. */
export function LoginSection({ title, text, openText, form }: LoginSectionProps) {
  const [isOpen, setIsOpen] = useState(false);
  const [success, setSuccess] = useState('');
  function change(open: boolean, text = '') {
    setIsOpen(open);
    setSuccess(text);
  }
  return (
    <section className={classes.section} aria-label={title}>
      {isOpen ? (
        form(
          () => change(false),
          (text) => change(false, text),
        )
      ) : (
        <div className={classes.line}>
          <div className={classes.words}>
            <Text fw={500}>{title}</Text>
            <Text size="sm" c="dimmed">
              {text}
            </Text>
          </div>
          <Button onClick={() => change(true)}>{openText}</Button>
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
