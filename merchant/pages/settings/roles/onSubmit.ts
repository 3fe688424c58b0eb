import type { FormEvent } from 'react';

/** For forms that are sent by a call instead of by the browser. */
export const onSubmit = (submit: () => void) => (event: FormEvent) => {
  event.preventDefault();
  submit();
};
