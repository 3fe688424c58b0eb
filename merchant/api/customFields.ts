/** What a company's own fields can hold, and which records can have them. */

export const CUSTOM_FIELD_TYPES = [
  'text',
  'number',
  'date',
  'checkbox',
  'dropdown',
  'multiselect',
  'image',
  'file',
] as const;
export const CUSTOM_FIELD_ENTITY_TYPES = [
  { value: 'contact', labelKey: 'settings.entityContact' },
  { value: 'order', labelKey: 'settings.entityOrder' },
  { value: 'product', labelKey: 'settings.entityProduct' },
] as const;
