import { Button, Card, Center, Group, Stack, Text, Title } from '@mantine/core';
import { Navigate } from 'react-router';
import { isNativePlatform } from '../../../common/device/bridge';
import { PORTAL_PAGES } from '../../../common/session/handoff';
import { ACCOUNT_BASE } from '../../frame/addresses';
import { useSession } from '../../frame/session';
import { useTranslation } from '../../frame/useTranslation';
import { useSignOut } from '../../shared/useSignOut';

const SET_UP_PATH = '/products/erp?setup=new';
/** The account hub's page for creating a business. */
const SET_UP_ADDRESS = isNativePlatform()
  ? `${PORTAL_PAGES.account}?open=${encodeURIComponent(SET_UP_PATH)}`
  : ACCOUNT_BASE + SET_UP_PATH;

/** For users who are signed in, but have no business with the ERP. */
export default function NoTenantPage() {
  const { t } = useTranslation();
  const schema = useSession((session) => session.schema);
  const signOut = useSignOut();
  if (schema) return <Navigate to="/" replace />;
  return (
    <Center component="main" mih="100dvh" p="md">
      <Card maw={440}>
        <Stack>
          <Title order={1}>{t('office.noBusinessTitle')}</Title>
          <Text c="dimmed">{t('office.noBusiness')}</Text>
          <Group>
            <Button component="a" href={SET_UP_ADDRESS} variant="filled">
              {t('office.setUpBusiness')}
            </Button>
            <Button component="a" href={isNativePlatform() ? PORTAL_PAGES.account : ACCOUNT_BASE}>
              {t('office.myApps')}
            </Button>
            <Button onClick={signOut}>{t('common.logout')}</Button>
          </Group>
        </Stack>
      </Card>
    </Center>
  );
}
