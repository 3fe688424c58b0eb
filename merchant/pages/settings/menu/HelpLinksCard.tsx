import { Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import { HELP_LINK_DEFAULTS, helpLinksChange, toHelpLinkValues } from '../../../api/settings/helpLinks';
import { useAuthStore } from '../../../frame/session';
import { useHelpLinkOverrides } from '../../../shared/useHelpLinkOverrides';
import classes from './HelpLinks.module.css';

export function HelpLinksCard() {
  const isFounder = useAuthStore(({ claims }) => claims?.role === 'founder');
  return isFounder ? <HelpLinksForm /> : null;
}

function HelpLinksForm() {
  const { t } = useTranslation();
  const stored = toHelpLinkValues(useHelpLinkOverrides());
  const form = useRecordForm({
    record: stored,
    change: helpLinksChange,
    input: (_, typed) => ({ opened: stored, edited: trimValues(typed) }),
  });
  const isChanged = (menuKey: string) => form.values[menuKey]?.trim() !== stored[menuKey];

  return (
    <PageCard title={t('settings.helpLinksTitle')}>
      <Text size="sm" c="dimmed" mb="md">
        {t('settings.helpLinksSubtitle')}
      </Text>
      <FormFrame
        footClassName={classes.foot}
        form={{ ...form, error: form.error && t('settings.helpLinksSaveError') }}
        isIncomplete={!Object.keys(stored).some(isChanged)}
      >
        <div className={classes.links}>
          {HELP_LINK_DEFAULTS.map(({ menuKey, labelKey, defaultUrl }) => (
            <div key={menuKey} className={classes.link}>
              <span>{t(labelKey)}</span>
              <TextInput
                type="url"
                aria-label={t(labelKey)}
                dir="ltr"
                placeholder={defaultUrl}
                {...form.field(menuKey)}
              />
              <span className={classes.mark}>{isChanged(menuKey) && '•'}</span>
            </div>
          ))}
        </div>
      </FormFrame>
    </PageCard>
  );
}

const trimValues = (typed: Readonly<Record<string, string>>) =>
  Object.fromEntries(Object.entries(typed).map(([menuKey, url]) => [menuKey, url.trim()]));
