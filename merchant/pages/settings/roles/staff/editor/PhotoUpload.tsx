import { Button, FileButton, Group, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../../common/office/calls/useChange';
import { type StaffMember, staffChanges } from '../../../../../api/staff/staff';
import { StaffAvatar } from '../StaffAvatar';
import type { StaffMessages } from '../useStaffMessages';

interface PhotoUploadProps {
  member: StaffMember;
  messages: StaffMessages;
  onUploaded(changes: Partial<StaffMember>): void;
}

/** Uploads a photo as soon as it is chosen. */
export function PhotoUpload({ member, messages, onUploaded }: PhotoUploadProps) {
  const { t } = useTranslation();
  const upload = useChange(staffChanges.uploadPhoto, {
    onDone: ({ avatar_url }) => avatar_url && onUploaded({ avatar_url }),
    onFailure: messages.fail,
  });

  return (
    <>
      <Group>
        <StaffAvatar member={member} size={56} />
        <div>
          <Text size="sm" fw={500} mb={4}>
            {t('hrm.photo')}
          </Text>
          <FileButton
            accept="image/png,image/jpeg,image/webp"
            onChange={(file) => file && upload.press({ file, id: member.user_id })}
          >
            {(props) => (
              <Button {...props} loading={upload.isPending}>
                {t('hrm.uploadPhoto')}
              </Button>
            )}
          </FileButton>
        </div>
      </Group>
      <FailureAlert error={upload.error} />
    </>
  );
}
