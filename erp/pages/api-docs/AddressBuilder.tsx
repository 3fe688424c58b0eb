import { Badge, Button, Code, Group, Select, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { copyToClipboard } from '../../../common/office/copyToClipboard';
import { PUBLIC_API_ENDPOINTS } from '../../api/administration/integrations';
import { ACCOUNT_BASE, APP_BASE_PATH } from '../../frame/addresses';
import { useSession } from '../../frame/session';
import { useTranslation } from '../../frame/useTranslation';
import { publicAddress } from './publicAddress';

/** Builds the URL of an API request for copying. */
export function AddressBuilder() {
  const { t } = useTranslation();
  const companyId = useSession((session) => session.companyId);
  const [chosen, choose] = useState<string | null>(null);
  /** By parameter name, so that the values are kept when another endpoint is selected. */
  const [typed, setTyped] = useState<Record<string, string>>({});
  const endpoint = PUBLIC_API_ENDPOINTS.find(({ id }) => id === chosen);
  // In the phone app, the page has a different origin than the services.
  const base = (ACCOUNT_BASE || window.location.origin) + APP_BASE_PATH;
  const address = endpoint && publicAddress(base, endpoint, companyId, typed);

  return (
    <Stack gap="sm">
      <Select
        clearable
        maw={480}
        label={t('apiDocs.endpointLabel')}
        data={PUBLIC_API_ENDPOINTS.map(({ id, method, path }) => ({ value: id, label: `${method} ${path}` }))}
        value={chosen}
        onChange={choose}
      />
      {endpoint && address && (
        <>
          <Group gap="xs" dir="ltr">
            <Badge>{endpoint.method}</Badge>
            <Code>{APP_BASE_PATH + endpoint.path}</Code>
          </Group>
          <Text size="sm">{t(`apiDocs.endpoints.${endpoint.id}.summary`)}</Text>
          <SimpleGrid cols={{ base: 1, xs: 3 }}>
            {endpoint.parameters
              .filter((name) => name !== 'company_id')
              .map((name) => (
                <TextInput
                  key={name}
                  dir="ltr"
                  label={name}
                  value={typed[name] ?? ''}
                  onChange={(event) => {
                    const { value } = event.currentTarget;
                    setTyped((current) => ({ ...current, [name]: value }));
                  }}
                />
              ))}
          </SimpleGrid>
          <Code block dir="ltr" style={{ overflowWrap: 'anywhere', whiteSpace: 'pre-wrap' }}>
            {address}
          </Code>
          <Button style={{ alignSelf: 'flex-start' }} onClick={() => copyToClipboard(address)}>
            {t('apiDocs.copyUrl')}
          </Button>
        </>
      )}
    </Stack>
  );
}
