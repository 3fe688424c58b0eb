import IconBrandWhatsapp from '@tabler/icons-react/icons/IconBrandWhatsapp';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { useEffect, useState } from 'react';
import { copyToClipboard } from './copyToClipboard';
import classes from './phone.module.css';
import { toBdPhoneDigits, toTelNumber } from './values/phones';
import { say } from './words';

/**
 * What can be done with a phone number. Tables show hundreds of these, so they are plain elements with the
 * browser's own tooltips, and the cell around them is drawn again when the language changes.
 */
interface PhoneButtonProps {
  phone: string;
  size?: number;
}

export function CallButton({ phone, size = 16 }: PhoneButtonProps) {
  const label = say('call');
  return (
    <a
      className={classes.button}
      data-call
      href={`tel:${toTelNumber(phone)}`}
      title={label}
      aria-label={label}
    >
      <IconPhone size={size} stroke={1.6} />
    </a>
  );
}

export function WhatsappButton({ phone, size = 16 }: PhoneButtonProps) {
  const label = say('whatsapp');
  return (
    <a
      className={classes.button}
      data-whatsapp
      href={`https://wa.me/${toBdPhoneDigits(phone)}`}
      target="_blank"
      rel="noopener noreferrer"
      title={label}
      aria-label={label}
    >
      <IconBrandWhatsapp size={size} stroke={1.6} />
    </a>
  );
}

const COPIED_FOR = 1600;

export function CopyPhoneButton({ phone, size = 16 }: PhoneButtonProps) {
  const [copies, setCopies] = useState(0);
  const label = say(copies > 0 ? 'copied' : 'copy');

  useEffect(() => {
    if (copies === 0) return;
    const timer = setTimeout(() => setCopies(0), COPIED_FOR);
    return () => clearTimeout(timer);
  }, [copies]);

  async function copy() {
    if (await copyToClipboard(phone)) setCopies((count) => count + 1);
  }

  return (
    <button
      type="button"
      className={classes.button}
      data-copied={copies > 0 || undefined}
      title={label}
      aria-label={label}
      onClick={copy}
    >
      {copies > 0 ? <IconCheck size={size} stroke={1.6} /> : <IconCopy size={size} stroke={1.6} />}
    </button>
  );
}
