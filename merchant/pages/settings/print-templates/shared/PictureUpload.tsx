import { Button, FileButton } from '@mantine/core';
import IconUpload from '@tabler/icons-react/icons/IconUpload';
import { useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { sendChange } from '../../../../../common/office/calls/sendChange';
import { toastFailure } from '../../../../../common/office/toasts';
import { printTemplateChanges } from '../../../../api/print/printTemplates';

interface PictureUploadProps {
  label: string;
  /** Called as it was when the file was chosen, even if something else is open by then. */
  onUploaded(address: string): void;
}

/** Uploads an image. It only becomes part of a template when that is saved. */
export function PictureUpload({ label, onUploaded }: PictureUploadProps) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const button = useRef<HTMLButtonElement>(null);
  const [isPending, setIsPending] = useState(false);
  const [error, setError] = useState<unknown>(null);

  async function upload(file: File | null) {
    if (!file) return;
    setIsPending(true);
    setError(null);
    try {
      const { answer } = await sendChange(queryClient, printTemplateChanges.uploadLogo, file);
      onUploaded(answer.logo_url);
    } catch (failure) {
      setError(failure);
      if (!button.current) toastFailure(failure);
    }
    setIsPending(false);
  }

  return (
    <div>
      <FileButton accept="image/png,image/jpeg,image/webp" onChange={(file) => void upload(file)}>
        {(props) => (
          <Button
            {...props}
            ref={button}
            leftSection={<IconUpload size={16} stroke={1.6} />}
            loading={isPending}
          >
            {label}
          </Button>
        )}
      </FileButton>
      <FailureAlert title={t('common.error')} error={error} />
    </div>
  );
}
