import type { TextKey } from '../../../frame/textKey';

const POINTS = [/.{8}/su, /.{12}/su, /[a-z]/, /[A-Z]/, /\d/, /[^a-zA-Z\d]/];

/** From 0 to 4. */
const passwordStrengthScore = (password: string): number =>
  Math.min(4, Math.floor(POINTS.filter((point) => point.test(password)).length / 1.5));

const passwordWarnings = (password: string): TextKey[] => [
  ...(password.length < 8 ? (['settings.business.passwordTooShort'] as const) : []),
  ...(/^\d+$/.test(password) ? (['settings.business.passwordOnlyNumbers'] as const) : []),
];

/** The strength of a password, and warnings about it. */
export const checkPasswordStrength = (password: string) => ({
  score: passwordStrengthScore(password),
  warnings: passwordWarnings(password),
});

export const strengthColor = (score: number) => ['red', 'red', 'yellow', 'blue', 'green'][score] ?? 'red';
