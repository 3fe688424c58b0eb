import { Accordion, Alert, Badge, Button, Code, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Link } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { integrationQueries, PUBLIC_API_ENDPOINTS } from '../../api/administration/integrations';
import { useTranslation } from '../../frame/useTranslation';
import { AddressBuilder } from './AddressBuilder';

/** Documentation of the public API. */
export default function ApiDocsPage() {
  const { t } = useTranslation();
  const keys = useQuery(integrationQueries.apiKeys());
  return (
    <Stack className="erp-page">
      <PageHead title={t('apiDocs.page.title')} note={t('apiDocs.page.description')} />
      <PageCard title={t('apiDocs.auth.title')}>
        <Stack gap="sm">
          <Text size="sm" c="dimmed">
            {t('apiDocs.auth.description')}
          </Text>
          <FailureAlert error={keys.error} title={t('apiDocs.keys.errorTitle')} onRetry={keys.refetch} />
          {keys.data?.length === 0 && (
            <Alert color="orange" title={t('apiDocs.keys.noKeysTitle')}>
              {t('apiDocs.keys.noKeysDescription')}
              <Button component={Link} to="/integrations" display="block" w="fit-content" mt="sm">
                {t('integrations.page.title')}
              </Button>
            </Alert>
          )}
        </Stack>
      </PageCard>
      <PageCard>
        <AddressBuilder />
        <Accordion mt="md">
          {PUBLIC_API_ENDPOINTS.map(({ id, method, path, parameters }) => (
            <Accordion.Item key={id} value={id}>
              <Accordion.Control>
                <Group gap="xs" dir="ltr" style={{ overflowWrap: 'anywhere' }}>
                  <Badge>{method}</Badge>
                  {path}
                </Group>
              </Accordion.Control>
              <Accordion.Panel>
                <Text size="sm" c="dimmed">
                  {t(`apiDocs.endpoints.${id}.summary`)}
                </Text>
                <Text size="sm" fw={600} mt="xs">
                  {t('apiDocs.params')}
                </Text>
                <Code block dir="ltr" style={{ whiteSpace: 'pre-wrap' }}>
                  {parameters.join(', ')}
                </Code>
              </Accordion.Panel>
            </Accordion.Item>
          ))}
        </Accordion>
      </PageCard>
    </Stack>
  );
}
