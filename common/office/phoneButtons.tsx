import IconBrandWhatsapp from '@tabler/icons-react/icons/IconBrandWhatsapp';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { useCopied } from '../device/CopyButton';
import { copyToClipboard } from './copyToClipboard';
import classes from './phone.module.css';
import { toBdPhoneDigits, toTelNumber } from './values/phones';
import { localize } from './words';

/**
 * Buttons for a phone number. Tables contain hundreds of them, so they are plain elements with the browser's own
 * tooltips, and don't listen to changes of the language: the cell around them has to render again.
 */
interface PhoneButtonProps {
  phone: string;
  size?: number;
}

export function CallButton({ phone, size = 16 }: PhoneButtonProps) {
  const label = localize('call');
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
  const label = localize('whatsapp');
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

export function CopyPhoneButton({ phone, size = 16 }: PhoneButtonProps) {
  const [isCopied, noteCopy] = useCopied(1600);
  const label = localize(isCopied ? 'copied' : 'copy');
  return (
    <button
      type="button"
      className={classes.button}
      data-copied={isCopied || undefined}
      title={label}
      aria-label={label}
      onClick={async () => noteCopy(await copyToClipboard(phone))}
    >
      {isCopied ? <IconCheck size={size} stroke={1.6} /> : <IconCopy size={size} stroke={1.6} />}
    </button>
  );
}
