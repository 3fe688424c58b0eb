import { ActionIcon, FileButton } from '@mantine/core';
import IconCamera from '@tabler/icons-react/icons/IconCamera';
import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../common/office/calls/useChange';
import { showSuccessToast, toastFailure } from '../../../common/office/toasts';
import { ME_KEY, profileChanges } from '../../api/account';
import classes from './Profile.module.css';

interface AvatarUploadProps {
  /** If false, the button is hidden, but a running upload is still completed. */
  isOffered: boolean;
  onPreview(address: string | null): void;
}

/** Shows the chosen picture immediately, and the old one again if the upload fails. */
export function AvatarUpload({ isOffered, onPreview }: AvatarUploadProps) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const upload = useChange(profileChanges.uploadAvatar, {
    onDone(me) {
      queryClient.setQueryData(ME_KEY, me);
      showSuccessToast(t('user.avatarOk'));
    },
    onFailure(error) {
      onPreview(null);
      toastFailure(error);
    },
  });

  function choose(file: File | null) {
    if (!file) return;
    onPreview(URL.createObjectURL(file));
    upload.press(file);
  }

  if (!isOffered) return null;
  return (
    <FileButton accept="image/png,image/jpeg,image/webp" onChange={choose}>
      {(props) => (
        <ActionIcon
          {...props}
          variant="filled"
          color="brand"
          radius="50%"
          className={classes.camera}
          aria-label={t('user.changeAvatar')}
          loading={upload.isPending}
        >
          <IconCamera size={18} stroke={1.6} />
        </ActionIcon>
      )}
    </FileButton>
  );
}
