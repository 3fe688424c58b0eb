import type { MantineSize } from '@mantine/core';
import { memo } from 'react';
import { Ltr } from './Ltr';
import classes from './phone.module.css';
import { CallButton, CopyPhoneButton, WhatsappButton } from './phoneButtons';
import { useLocalize } from './words';

interface PhoneActionsProps {
  phone: string | null | undefined;
  size?: MantineSize;
  showCopy?: boolean;
}

/** A phone number with buttons to call it, to chat and to copy it. */
export const PhoneActions = memo(function PhoneActions({
  phone,
  size = 'sm',
  showCopy = true,
}: PhoneActionsProps) {
  useLocalize();
  if (!phone) return <span style={{ color: 'var(--office-muted)' }}>—</span>;
  const iconSize = size === 'xs' ? 14 : size === 'sm' ? 16 : 18;
  return (
    <span className={classes.phone} style={{ fontSize: `var(--mantine-font-size-${size})` }}>
      <Ltr>{phone}</Ltr>
      <CallButton phone={phone} size={iconSize} />
      <WhatsappButton phone={phone} size={iconSize} />
      {showCopy && <CopyPhoneButton phone={phone} size={iconSize} />}
    </span>
  );
});
