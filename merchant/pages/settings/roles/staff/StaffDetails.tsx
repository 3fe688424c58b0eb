import { Badge, Button, Divider, Group, Modal, SimpleGrid, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { type StaffMember, staffStatus } from '../../../../api/staff/staff';
import { roleColor } from '../roleNames';
import { StaffAvatar } from './StaffAvatar';
import { STATUS_COLORS } from './staffRules';

interface StaffDetailsProps {
  member: StaffMember;
  onClose(): void;
  onEdit(): void;
}

export function StaffDetails({ member, onClose, onEdit }: StaffDetailsProps) {
  const { t } = useTranslation();
  const status = staffStatus(member);
  return (
    <Modal opened onClose={onClose} title={t('hrm.viewUser')}>
      <Stack>
        <Group wrap="nowrap">
          <StaffAvatar member={member} size={56} />
          <div style={{ minWidth: 0, overflowWrap: 'anywhere' }}>
            <Text fw={600}>
              <bdi>{member.full_name || '—'}</bdi>
            </Text>
            <Text size="sm" c="dimmed">
              <bdi>{member.email || '—'}</bdi>
            </Text>
            <Group gap={4} mt={4}>
              <Badge color={roleColor(member.role)}>{member.role}</Badge>
              <Badge color={STATUS_COLORS[status]}>{t(`hrm.${status}`)}</Badge>
            </Group>
          </div>
        </Group>
        <Divider />
        <SimpleGrid cols={2}>
          <Fact label="ID" value={`#${member.user_id}`} />
          <Fact label={t('hrm.department')} value={member.department} />
          <Fact label={t('hrm.designation')} value={member.designation} />
        </SimpleGrid>
        {status !== 'pending' && (
          <Group justify="flex-end">
            <Button variant="filled" onClick={onEdit}>
              {t('hrm.edit')}
            </Button>
          </Group>
        )}
      </Stack>
    </Modal>
  );
}

const Fact = ({ label, value }: { label: string; value: string | null | undefined }) => (
  <div style={{ minWidth: 0, overflowWrap: 'anywhere' }}>
    <Text size="xs" c="dimmed">
      {label}
    </Text>
    <Text fw={500}>
      <bdi>{value || '—'}</bdi>
    </Text>
  </div>
);
