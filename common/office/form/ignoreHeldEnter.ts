import type { KeyboardEvent } from 'react';

/** For a form that keeps its values after submitting: holding Enter down would submit it again and again. */
export function ignoreHeldEnter(event: KeyboardEvent): void {
  if (event.key === 'Enter' && event.repeat && event.target instanceof HTMLInputElement)
    event.preventDefault();
}
