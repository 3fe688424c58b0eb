import type { MouseEvent } from 'react';

/** For buttons that are clicked while typing: the field keeps the focus, and the phone's keyboard stays open. */
export const keepFocusProps = { onMouseDown: (event: MouseEvent) => event.preventDefault() };
