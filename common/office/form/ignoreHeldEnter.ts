import type { KeyboardEvent } from 'react';

/** For a form that stays filled when it has been sent: while Enter is held down, it would go out again and again. */
export function ignoreHeldEnter(event: KeyboardEvent): void {
  if (event.key === 'Enter' && event.repeat && event.target instanceof HTMLInputElement)
    event.preventDefault();
}
