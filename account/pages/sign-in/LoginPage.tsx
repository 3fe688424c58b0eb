import { Alert, Tabs } from '@mantine/core';
import { expiredProgram } from '../../../common/session/persistedPages';
import { useCodeSentTo } from '../../../common/session/useCodeSentTo';
import { useTexts } from '../../frame/i18n';
import { AuthCard } from '../../shared/layout/AuthCard';
import { BusinessLoginForm } from './BusinessLoginForm';
import { PersonalLoginForm } from './PersonalLoginForm';

export default function LoginPage() {
  const t = useTexts();
  const [codeSentTo] = useCodeSentTo();
  return (
    <AuthCard title={t('login.title')} subtitle={t('login.subtitle')}>
      {expiredProgram() === 'account' && (
        <Alert color="yellow" role="status">
          {t('login.ended')}
        </Alert>
      )}
      <Tabs defaultValue={codeSentTo ? 'personal' : 'business'} keepMounted={false}>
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
    </AuthCard>
  );
}
