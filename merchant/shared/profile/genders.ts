import type { TextKey } from '../../frame/textKey';

export const GENDERS = ['male', 'female', 'other'] as const;

/** Undefined for unknown values, which are shown as they are. */
export const genderKey = (gender: string | undefined): TextKey | undefined => {
  const known = GENDERS.find((one) => one === gender);
  return known && `user.${known}`;
};
