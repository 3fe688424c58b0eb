import { resolve } from 'node:path';

/** Folder of the built programs. */
export const DIST = resolve(process.env.DIST ?? 'dist');
