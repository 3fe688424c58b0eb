import type { ParseKeys } from 'i18next';

/** The name of a text in the dictionary, for tables that hold names instead of texts. */
export type TextKey = ParseKeys<'erp'>;
