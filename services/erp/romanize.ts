import { latinDigits } from '../../common/values/latinDigits';

const pairs = (text: string) => text.split(' ').map((pair) => pair.split(':') as [string, string]);

const CONSONANTS = new Map(
  pairs(
    'ক:k খ:kh গ:g ঘ:gh ঙ:ng চ:ch ছ:chh জ:j ঝ:jh ঞ:n ট:t ঠ:th ড:d ঢ:dh ণ:n ত:t থ:th দ:d ধ:dh ন:n প:p ফ:ph ব:b ভ:bh ' +
      'ম:m য:j র:r ল:l শ:sh ষ:sh স:s হ:h য়:y ড়:r ঢ়:rh',
  ),
);
const OTHERS = new Map(
  pairs(
    'অ:o আ:a ই:i ঈ:i উ:u ঊ:u ঋ:ri এ:e ঐ:oi ও:o ঔ:ou া:a ি:i ী:i ু:u ূ:u ৃ:ri ে:e ৈ:oi ো:o ৌ:ou ৎ:t ং:ng ঃ: ঁ: ্: ' +
      '—:- –:- ×:x →:> ’:\' “:" ”:" ৳:BDT',
  ),
);
const LETTER = /[\u0985-\u09b9]\u09bc?|[^\x20-\x7e]/gu;

/** Transliterates Bengali to Latin letters, for PDF fonts without Bengali ones: মধু becomes modhu. */
export const romanize = (text: string): string =>
  latinDigits(text)
    .normalize('NFC')
    .replace(LETTER, (letter, offset: number, whole: string) => {
      const consonant = CONSONANTS.get(letter);
      if (consonant === undefined) return OTHERS.get(letter) ?? '?';
      // Adds the inherent vowel between two consonants, which is spoken but not written.
      return /^[\u0985-\u09b9]/.test(whole.slice(offset + letter.length)) ? `${consonant}o` : consonant;
    });
