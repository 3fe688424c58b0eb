import { ActionIcon, Button } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import { useTranslation } from 'react-i18next';
import { useCopied } from '../../../../common/device/CopyButton';
import { copyToClipboard } from '../../../../common/office/copyToClipboard';

const QUIET = { variant: 'subtle', color: 'gray', c: 'inherit' } as const;
const LOOKS = {
  // Fixed width, so that "Copied!" doesn't move anything.
  button: { size: 'xs', px: 4, w: 100 },
  /** For tables, where there is one in each row. */
  quiet: { ...QUIET, size: 'compact-sm' },
};

interface CopyButtonProps {
  text: string;
  look?: keyof typeof LOOKS | 'icon';
  /** For when "Copy" alone isn't clear. */
  label?: string;
  title?: string;
}

export function CopyButton({ text, look = 'button', label, title }: CopyButtonProps) {
  const { t } = useTranslation();
  const [isCopied, noteCopy] = useCopied(1000);
  const Icon = isCopied ? IconCheck : IconCopy;
  const icon = <Icon size={16} stroke={1.6} />;
  const words = isCopied ? t('common.copied') : (label ?? t('common.copy'));
  const copied = isCopied && { c: 'teal' };
  const copy = async () => noteCopy(await copyToClipboard(text));
  if (look === 'icon') {
    return (
      <ActionIcon size={22} {...QUIET} {...copied} aria-label={words} title={words} onClick={copy}>
        {icon}
      </ActionIcon>
    );
  }
  return (
    <Button {...LOOKS[look]} {...copied} title={title} leftSection={icon} onClick={copy}>
      {words}
    </Button>
  );
}
