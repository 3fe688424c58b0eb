import { createHmac, randomBytes } from 'node:crypto';

/** Time-based one-time codes (TOTP): six digits derived from a shared secret and the current 30 seconds. */

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';
const HALF_MINUTE = 30_000;

/** 160 random bits in base32. */
export const newAuthenticatorSecret = () =>
  [...randomBytes(32)].map((byte) => LETTERS[byte % LETTERS.length]).join('');

function bytesOf(secret: string): Buffer {
  const bits = [...secret].map((letter) => LETTERS.indexOf(letter).toString(2).padStart(5, '0')).join('');
  return Buffer.from((bits.match(/.{8}/g) ?? []).map((byte) => Number.parseInt(byte, 2)));
}

export function authenticatorCode(secret: string, time = Date.now()): string {
  const step = Buffer.alloc(8);
  step.writeBigUInt64BE(BigInt(Math.floor(time / HALF_MINUTE)));
  const digest = createHmac('sha1', bytesOf(secret)).update(step).digest();
  const start = (digest.at(-1) ?? 0) & 15;
  const number = digest.readUInt32BE(start) & 0x7fffffff;
  return String(number % 1_000_000).padStart(6, '0');
}

/** Also accepts the previous and the next code, because clocks differ and typing takes time. */
export const isAuthenticatorCode = (secret: string, code: string) =>
  [-HALF_MINUTE, 0, HALF_MINUTE].some((shift) => authenticatorCode(secret, Date.now() + shift) === code);
