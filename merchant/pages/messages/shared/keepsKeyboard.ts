import type { MouseEvent } from 'react';

/** For buttons that are pressed while somebody writes: the field keeps the focus, and the phone its keyboard. */
export const keepsKeyboard = { onMouseDown: (event: MouseEvent) => event.preventDefault() };
