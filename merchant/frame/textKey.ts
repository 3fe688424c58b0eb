import type { i18n, ParseKeys } from 'i18next';

/** The name of a text in the dictionary, for tables that hold names instead of texts. */
export type TextKey = ParseKeys;

/** Whether a name that the service gave is one of the dictionary's. */
export const isTextKey = (key: string, { exists }: Pick<i18n, 'exists'>): key is TextKey => exists(key);
