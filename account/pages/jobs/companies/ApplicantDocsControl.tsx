import { Badge, Button, Group, Text } from '@mantine/core';
import { useCallback } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { applicationDocumentUrl, getApplicationDocStatus, requestDocuments } from '../../../api/jobCompanies';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';
import { DocumentLink } from '../shared/DocumentLink';

interface ApplicantDocsControlProps {
  slug: string;
  applicationId: number;
  accountId: number;
}

/** Shows which of the applicant's documents the company may see, and requests access to the others. */
export function ApplicantDocsControl({ slug, applicationId, accountId }: ApplicantDocsControlProps) {
  const t = useTexts();
  const status = useLoaded(
    useCallback(() => getApplicationDocStatus(slug, applicationId), [slug, applicationId]),
  );
  const { busy, failure, run } = useActions({ reload: status.reload });
  if (!status.data) return status.error ? <LoadState of={status} /> : null;
  const { cv_granted, cv_uploaded, nid_granted, nid_uploaded, pending_request_id } = status.data;
  const documents = [
    { kind: 'cv', doc: 'CV', isGranted: cv_granted, isUploaded: cv_uploaded },
    { kind: 'nid', doc: 'NID', isGranted: nid_granted, isUploaded: nid_uploaded },
  ] as const;
  const request = () => run('request', () => requestDocuments(slug, accountId));
  return (
    <Group gap="xs" mt="xs">
      {documents.map(({ kind, doc, isGranted, isUploaded }) =>
        isGranted && isUploaded ? (
          <DocumentLink key={kind} address={applicationDocumentUrl(slug, applicationId, kind)}>
            {t('jobs.viewDoc', { doc })}
          </DocumentLink>
        ) : (
          <Badge key={kind} color="gray" variant={isGranted ? 'light' : 'outline'}>
            {t(isGranted ? 'jobs.docNotUploaded' : 'jobs.docLocked', { doc })}
          </Badge>
        ),
      )}
      {pending_request_id ? (
        <Text size="sm" c="dimmed">
          {t('jobs.docRequestSent')}
        </Text>
      ) : (
        <Button size="compact-sm" variant="subtle" loading={busy !== null} onClick={request}>
          {t('jobs.requestDocs')}
        </Button>
      )}
      <FailureAlert error={failure} />
    </Group>
  );
}
