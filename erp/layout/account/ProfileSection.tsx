import {
  Badge,
  Button,
  FileButton,
  Group,
  Indicator,
  Stack,
  Text,
  TextInput,
  UnstyledButton,
} from '@mantine/core';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { FactLine } from '../../../common/office/FactLine';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { gatewayChanges, gatewayQueries } from '../../api/administration/gateway';
import { useTranslation } from '../../frame/useTranslation';
import { chooseAvatarPicture } from './avatarPicture';
import { PersonAvatar } from './PersonAvatar';
import { useCurrentUser } from './useCurrentUser';

const fieldsToSend = (values: Record<'full_name' | 'email' | 'phone', string>) => ({
  ...(values.full_name.trim() && { full_name: values.full_name.trim() }),
  email: values.email.trim() || null,
  phone: values.phone.trim() || null,
});

export const ProfileSection = () => (
  <Loaded query={useQuery(gatewayQueries.me())}>{() => <Profile />}</Loaded>
);

function Profile() {
  const { t } = useTranslation();
  const { name, fields, tenant, module } = useCurrentUser();
  const [isEditing, setEditing] = useState(false);
  const [pictureFailure, setPictureFailure] = useState<unknown>(null);
  const form = useRecordForm({
    record: { ...fields, full_name: fields.full_name || name },
    change: gatewayChanges.updateMe,
    input: (_, values) => ({ opened: fieldsToSend(fields), edited: fieldsToSend(values) }),
    onSaved() {
      showSuccessToast(t('common.profileSaved'));
      setEditing(false);
    },
  });

  function choose(file: File | null) {
    setPictureFailure(null);
    if (file) chooseAvatarPicture(file).catch(() => setPictureFailure(t('common.error')));
  }

  return (
    <Stack>
      <Group wrap="nowrap">
        <FileButton accept="image/*" onChange={choose}>
          {({ onClick }) => (
            <UnstyledButton onClick={onClick} aria-label={`${t('common.actions.edit')}: ${name}`}>
              <Indicator
                position="bottom-end"
                offset={7}
                size={20}
                label={<IconPencil size={12} stroke={1.8} />}
              >
                <PersonAvatar size={56} />
              </Indicator>
            </UnstyledButton>
          )}
        </FileButton>
        <div style={{ flex: 1, minWidth: 0 }}>
          <Text fw={700} truncate dir="auto">
            {name}
          </Text>
          <Text size="xs" c="dimmed" truncate>
            {fields.email || '—'}
          </Text>
          <Badge>{t('common.user.admin')}</Badge>
        </div>
        {!isEditing && (
          <Button
            size="compact-sm"
            leftSection={<IconPencil size={14} stroke={1.6} />}
            onClick={() => setEditing(true)}
          >
            {t('common.actions.edit')}
          </Button>
        )}
      </Group>
      <FailureAlert error={pictureFailure} />
      {isEditing ? (
        <FormFrame form={form} cancel={() => setEditing(false)}>
          <TextInput required label={t('common.field.name')} {...form.field('full_name')} />
          <TextInput type="email" label={t('common.user.email')} {...form.field('email')} />
          <TextInput type="tel" label={t('common.user.phone')} {...form.field('phone')} />
        </FormFrame>
      ) : (
        <div>
          <FactLine label={t('common.user.email')}>{fields.email || '—'}</FactLine>
          <FactLine label={t('common.user.phone')}>{fields.phone || '—'}</FactLine>
          <FactLine label={t('common.user.tenant')}>{tenant ? `${tenant} · ${module}` : '—'}</FactLine>
        </div>
      )}
    </Stack>
  );
}
