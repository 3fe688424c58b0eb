import type { ParseKeys } from 'i18next';

/** A translation key, for constants that contain keys instead of texts. */
export type TextKey = ParseKeys<'erp'>;
