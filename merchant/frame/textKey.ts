import type { i18n, ParseKeys } from 'i18next';

/** A translation key, for tables that contain keys instead of texts. */
export type TextKey = ParseKeys;

/** Whether there is a translation for a key that comes from the service. */
export const isTextKey = (key: string, { exists }: Pick<i18n, 'exists'>): key is TextKey => exists(key);
