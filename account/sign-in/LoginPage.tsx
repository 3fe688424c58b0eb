import { Paper, Tabs, Text, Title } from '@mantine/core';
import { useTexts } from '../frame/i18n';
import { AuthPageLayout } from '../shared/layout/AuthPageLayout';
import { BusinessLoginForm } from './BusinessLoginForm';
import { PersonalLoginForm } from './PersonalLoginForm';

export default function LoginPage() {
  const t = useTexts();
  return (
    <AuthPageLayout>
      <Paper w="100%" maw={380} p="lg">
        <Title order={1}>{t('login.title')}</Title>
        <Text c="dimmed" mt={4} mb="md">
          {t('login.subtitle')}
        </Text>
        <Tabs defaultValue="business" keepMounted={false}>
          <Tabs.List grow mb="md">
            <Tabs.Tab value="business">{t('login.businessTab')}</Tabs.Tab>
            <Tabs.Tab value="personal">{t('login.personalTab')}</Tabs.Tab>
          </Tabs.List>
          <Tabs.Panel value="business">
            <BusinessLoginForm />
          </Tabs.Panel>
          <Tabs.Panel value="personal">
            <PersonalLoginForm />
          </Tabs.Panel>
        </Tabs>
      </Paper>
    </AuthPageLayout>
  );
}
