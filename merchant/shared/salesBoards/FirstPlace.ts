import { createContext } from 'react';

/** How many rows of a board's list stand on the pages before this one. */
export const FirstPlace = createContext(0);
