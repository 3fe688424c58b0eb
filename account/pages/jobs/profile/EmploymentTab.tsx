import { Badge, Button, Card, Group, Stack, Table, Text, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { getMyEmployment } from '../../../api/jobProfile';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useLoaded } from '../../../shared/useLoaded';
import { ExperienceDialog } from './ExperienceDialog';

export function EmploymentTab() {
  const t = useTexts();
  const loaded = useLoaded(getMyEmployment);
  const [isAdding, dialog] = useDisclosure();
  if (!loaded.data) return <LoadState of={loaded} />;
  const { status, company_count: count, verified_memberships, self_declared } = loaded.data;
  return (
    <Stack maw={860}>
      <Group justify="space-between">
        <Badge size="lg" color={status === 'employed' ? 'green' : 'violet'}>
          {status === 'employed' ? t('jobs.worksAt', { count }) : t('jobs.seeking')}
        </Badge>
        <Button onClick={dialog.open}>{t('jobs.addExperience')}</Button>
      </Group>
      <Card withBorder>
        <Title order={2} size="h4" mb="xs">
          {t('jobs.zoneVerified')}
        </Title>
        {verified_memberships.length === 0 ? (
          <Text c="dimmed">{t('jobs.zoneVerifiedEmpty')}</Text>
        ) : (
          <Table.ScrollContainer minWidth={460} type="native">
            <Table>
              <Table.Thead>
                <Table.Tr c="dimmed">
                  <Table.Th>{t('jobs.colCompany')}</Table.Th>
                  <Table.Th>{t('jobs.colTitle')}</Table.Th>
                  <Table.Th>{t('jobs.colShift')}</Table.Th>
                  <Table.Th>{t('jobs.colHours')}</Table.Th>
                  <Table.Th>{t('jobs.colMode')}</Table.Th>
                </Table.Tr>
              </Table.Thead>
              <Table.Tbody>
                {verified_memberships.map(({ id, company_name, title, shift, hours_per_day, work_mode }) => (
                  <Table.Tr key={id}>
                    <Table.Td>{company_name}</Table.Td>
                    <Table.Td>{title || '—'}</Table.Td>
                    <Table.Td>{shift}</Table.Td>
                    <Table.Td>{hours_per_day}</Table.Td>
                    <Table.Td>{work_mode}</Table.Td>
                  </Table.Tr>
                ))}
              </Table.Tbody>
            </Table>
          </Table.ScrollContainer>
        )}
      </Card>
      <Card withBorder>
        <Title order={2} size="h4" mb="xs">
          {t('jobs.zoneSelfDeclared')}
        </Title>
        {self_declared.length === 0 && <Text c="dimmed">{t('jobs.zoneSelfEmpty')}</Text>}
        {self_declared.map(({ id, company_name, title }) => (
          <Group key={id} gap="sm" mih={36}>
            <b>{company_name}</b>
            {title}
            <Badge size="sm" color="gray">
              {t('jobs.unverifiedBadge')}
            </Badge>
          </Group>
        ))}
      </Card>
      <ExperienceDialog opened={isAdding} onClose={dialog.close} onSettled={loaded.reload} />
    </Stack>
  );
}
