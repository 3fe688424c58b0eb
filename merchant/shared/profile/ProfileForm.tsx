import { Avatar, Badge, Button, Group, Stack, Text, Title } from '@mantine/core';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import IconUser from '@tabler/icons-react/icons/IconUser';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { nameInitials } from '../../../common/office/values/names';
import { resolveMediaUrl } from '../../frame/client';
import { useAuthStore } from '../../frame/session';
import { useMe } from '../useMe';
import { AvatarUpload } from './AvatarUpload';
import classes from './Profile.module.css';
import { ProfileDetails } from './ProfileDetails';
import { ProfileEditor } from './ProfileEditor';

/** The signed-in user's profile, as colleagues see it, with a form to edit it. */
export function ProfileForm({ titleOrder = 2 }: { titleOrder?: 1 | 2 }) {
  const { t } = useTranslation();
  const claims = useAuthStore((state) => state.claims);
  const query = useMe();
  const me = query.data;
  const [isEditing, setIsEditing] = useState(false);
  /** The picture that was just chosen. */
  const [preview, setPreview] = useState<string | null>(null);
  // The browser keeps the file until its URL is revoked.
  useEffect(() => {
    if (preview) return () => URL.revokeObjectURL(preview);
  }, [preview]);
  if (!me && !claims) return null;
  const name = me?.full_name || (claims ? `u${claims.user_id}` : '');

  return (
    <Stack>
      <div>
        <Title order={titleOrder}>{t('shell.profile')}</Title>
        <Text size="sm" c="dimmed">
          {t('user.profileHint')}
        </Text>
      </div>
      {query.isError && !me && <FailureAlert error={query.error} onRetry={query.refetch} />}
      <Group wrap="nowrap" gap="lg" className={classes.head}>
        <div className={classes.avatar}>
          <Avatar src={preview ?? resolveMediaUrl(me?.avatar_url)} alt="" size={96} color="brand">
            {nameInitials(name) || <IconUser size={40} stroke={1.4} />}
          </Avatar>
          <AvatarUpload isOffered={isEditing} onPreview={setPreview} />
        </div>
        <div className={classes.who}>
          <Text size="xl" fw={600}>
            <bdi>{name}</bdi>
          </Text>
          <Text c="dimmed">
            <bdi>{me?.email || claims?.role || '—'}</bdi>
          </Text>
          {me?.role && (
            <Badge mt={6} tt="uppercase">
              {me.role}
            </Badge>
          )}
        </div>
      </Group>
      {isEditing && me ? (
        <ProfileEditor me={me} onClose={() => setIsEditing(false)} />
      ) : (
        <>
          <ProfileDetails me={me} />
          <Group>
            <Button
              leftSection={<IconPencil size={16} stroke={1.6} />}
              // Saving fields that were never loaded would clear them.
              disabled={!me}
              onClick={() => setIsEditing(true)}
            >
              {t('common.edit')}
            </Button>
          </Group>
        </>
      )}
    </Stack>
  );
}
