import { Badge, Button, Card, Group, Stack, Text, Title } from '@mantine/core';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { answerDocRequest, type DocGrant, listMyDocGrants, listMyDocRequests } from '../../../api/jobProfile';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';

const loadBoth = async () => {
  const [requests, grants] = await Promise.all([listMyDocRequests(), listMyDocGrants()]);
  return { requests, grants };
};

const sharedDocuments = ({ grant_cv, grant_nid, grant_docs }: DocGrant) =>
  [grant_cv && 'CV', grant_nid && 'NID', grant_docs && 'Docs'].filter(Boolean).join(', ') || '—';

/** Companies that request access to the account's documents, and those that have it. */
export function DocRequestsTab() {
  const t = useTexts();
  const loaded = useLoaded(loadBoth);
  const { busy, failure, run } = useActions({ reload: loaded.reload });
  if (!loaded.data) return <LoadState of={loaded} />;
  const { requests, grants } = loaded.data;
  const pending = requests.filter(({ status }) => status === 'pending');
  const past = requests.filter(({ status }) => status !== 'pending');
  const answer = (id: number, status: 'approved' | 'declined') =>
    run(`${status} ${id}`, (once) => once(answerDocRequest, { id, status }));

  return (
    <Stack maw={860}>
      <FailureAlert error={failure} />
      <LoadState of={loaded} />
      <Card withBorder>
        <Title order={2} size="h4" mb="xs">
          {t('jobs.pendingDocRequests')}
        </Title>
        {pending.length === 0 && <Text c="dimmed">{t('jobs.noDocRequests')}</Text>}
        {pending.map(({ id, company_name, docs, job_title }) => (
          <Group key={id} justify="space-between" mih={52}>
            <div>
              <b>{company_name}</b>
              <Text size="sm" c="dimmed">
                {t('jobs.wantsDocs', { docs: docs.join(', ') })}
                {job_title && ` · ${job_title}`}
              </Text>
            </div>
            <Group gap="xs">
              <Button
                variant="light"
                color="green"
                disabled={busy !== null}
                loading={busy === `approved ${id}`}
                onClick={() => answer(id, 'approved')}
              >
                {t('jobs.approve')}
              </Button>
              <Button
                variant="light"
                color="red"
                disabled={busy !== null}
                loading={busy === `declined ${id}`}
                onClick={() => answer(id, 'declined')}
              >
                {t('jobs.decline')}
              </Button>
            </Group>
          </Group>
        ))}
      </Card>
      {past.length > 0 && (
        <Card withBorder>
          <Title order={2} size="h4" mb="xs">
            {t('jobs.pastDocRequests')}
          </Title>
          {past.map(({ id, company_name, docs, status }) => (
            <Group key={id} justify="space-between" mih={36}>
              {company_name} · {docs.join(', ')}
              <Badge size="sm" color={status === 'approved' ? 'green' : 'gray'}>
                {status}
              </Badge>
            </Group>
          ))}
        </Card>
      )}
      <Card withBorder>
        <Title order={2} size="h4" mb="xs">
          {t('jobs.myGrants')}
        </Title>
        {grants.length === 0 && <Text c="dimmed">{t('jobs.noGrants')}</Text>}
        {grants.map((grant, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a company may hold several, and none has an id
          <div key={place}>
            {grant.company_name ?? t('jobs.allEmployers')} — {sharedDocuments(grant)}
          </div>
        ))}
      </Card>
    </Stack>
  );
}
