import { Button, Card, Group, Text, Title } from '@mantine/core';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { listPendingNids, nidDocumentUrl, verifyNid } from '../../../api/jobModeration';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';
import { DocumentLink } from '../shared/DocumentLink';

export function NidQueue() {
  const t = useTexts();
  const waiting = useLoaded(listPendingNids);
  const { busy, failure, run } = useActions({ reload: waiting.reload });
  return (
    <Card withBorder>
      <Title order={2} size="h4" mb="xs">
        {t('jobs.modNidQueue')}
      </Title>
      <FailureAlert error={failure} />
      <LoadState of={waiting} />
      {waiting.data?.length === 0 && <Text c="dimmed">{t('jobs.modNoNids')}</Text>}
      {waiting.data?.map(({ profile_id: id, full_name, nid_number }) => (
        <Group key={id} justify="space-between" mih={48}>
          <div>
            <b>{full_name}</b>
            <Text size="sm" c="dimmed">
              NID: {nid_number || '—'}
            </Text>
          </div>
          <Group gap="sm">
            <DocumentLink address={nidDocumentUrl(id)}>{t('jobs.modViewDoc')}</DocumentLink>
            <Button
              size="compact-sm"
              variant="light"
              color="green"
              disabled={busy !== null}
              loading={busy === String(id)}
              onClick={() => run(String(id), (once) => once(verifyNid, id))}
            >
              {t('jobs.modVerifyNid')}
            </Button>
          </Group>
        </Group>
      ))}
    </Card>
  );
}
