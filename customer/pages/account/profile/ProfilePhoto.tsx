import { Avatar, Button, FileButton, Group, Text } from '@mantine/core';
import IconCamera from '@tabler/icons-react/icons/IconCamera';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import type { CustomerMe } from '../../../api/me';
import { useProfilePhoto } from '../../../shared/useProfilePhoto';
import classes from './ProfilePhoto.module.css';
import type { useProfilePhotoChange } from './useProfilePhotoChange';

interface ProfilePhotoProps extends ReturnType<typeof useProfilePhotoChange> {
  me: CustomerMe;
}

export function ProfilePhoto({ me, upload, removal }: ProfilePhotoProps) {
  const { data: photo } = useProfilePhoto(me.has_photo);
  const [letter = '?'] = me.full_name.trim() || me.phone;

  return (
    <div className={classes.photo}>
      <Avatar src={me.has_photo ? photo : null} size={72} radius="50%" color="teal" alt="Profile photo">
        {letter.toUpperCase()}
      </Avatar>
      <div>
        <Group gap="xs">
          <FileButton
            accept="image/*"
            onChange={(file) => file && upload.mutate(file)}
            inputProps={{ 'data-testid': 'photo-input' } as object}
          >
            {(picker) => (
              <Button
                {...picker}
                variant="light"
                loading={upload.isPending}
                leftSection={<IconCamera size={16} stroke={1.6} />}
              >
                {me.has_photo ? 'Change photo' : 'Add photo'}
              </Button>
            )}
          </FileButton>
          {me.has_photo && (
            <Button
              variant="subtle"
              color="red"
              px="xs"
              loading={removal.isPending}
              leftSection={<IconTrash size={16} stroke={1.6} />}
              onClick={() => removal.mutate()}
            >
              Remove
            </Button>
          )}
        </Group>
        <Text size="sm" c="dimmed" mt={6}>
          Merchants see this photo in their inbox
        </Text>
      </div>
    </div>
  );
}
