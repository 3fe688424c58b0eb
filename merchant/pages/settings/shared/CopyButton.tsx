import { ActionIcon, Button } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import { useTranslation } from 'react-i18next';
import { useCopied } from '../../../../common/device/CopyButton';
import { copyToClipboard } from '../../../../common/office/copyToClipboard';

const SUBTLE_STYLE = { variant: 'subtle', color: 'gray', c: 'inherit' } as const;
const BUTTON_STYLES = {
  // Fixed width, so that "Copied!" doesn't move anything.
  button: { size: 'xs', px: 4, w: 100 },
  /** For tables, where there is one in each row. */
  quiet: { ...SUBTLE_STYLE, size: 'compact-sm' },
};

interface CopyButtonProps {
  text: string;
  variant?: keyof typeof BUTTON_STYLES | 'icon';
  /** For when "Copy" alone isn't clear. */
  label?: string;
  title?: string;
}

export function CopyButton({ text, variant = 'button', label, title }: CopyButtonProps) {
  const { t } = useTranslation();
  const [isCopied, noteCopy] = useCopied(1000);
  const Icon = isCopied ? IconCheck : IconCopy;
  const icon = <Icon size={16} stroke={1.6} />;
  const words = isCopied ? t('common.copied') : (label ?? t('common.copy'));
  const copied = isCopied && { c: 'teal' };
  const copy = async () => noteCopy(await copyToClipboard(text));
  if (variant === 'icon') {
    return (
      <ActionIcon size={22} {...SUBTLE_STYLE} {...copied} aria-label={words} title={words} onClick={copy}>
        {icon}
      </ActionIcon>
    );
  }
  return (
    <Button {...BUTTON_STYLES[variant]} {...copied} title={title} leftSection={icon} onClick={copy}>
      {words}
    </Button>
  );
}
