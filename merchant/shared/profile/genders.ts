import type { TextKey } from '../../frame/textKey';

export const GENDERS = ['male', 'female', 'other'] as const;

/** Undefined for what the service knows and we don't: that shows as it was sent. */
export const genderKey = (gender: string | undefined): TextKey | undefined => {
  const known = GENDERS.find((one) => one === gender);
  return known && `user.${known}`;
};
