import { Button, Group, Stack, Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { HELP_LINK_DEFAULTS, helpLinksChange } from '../../../api/settings/helpLinks';
import { useAuthStore } from '../../../frame/session';
import { useHelpLinkOverrides } from '../../../shared/useHelpLinkOverrides';
import classes from './HelpLinks.module.css';

export function HelpLinksCard() {
  const isFounder = useAuthStore(({ claims }) => claims?.role === 'founder');
  return isFounder ? <HelpLinksForm /> : null;
}

function HelpLinksForm() {
  const { t } = useTranslation();
  const stored = useHelpLinkOverrides();
  const [typed, setTyped] = useState<Readonly<Record<string, string>>>({});
  const save = useChange(helpLinksChange, { onDone: () => setTyped({}) });
  const changed = HELP_LINK_DEFAULTS.flatMap(({ menuKey: menu_key }) => {
    const url = typed[menu_key]?.trim();
    return url === undefined || url === (stored[menu_key] ?? '') ? [] : [{ menu_key, url }];
  });

  return (
    <PageCard title={t('settings.helpLinksTitle')}>
      <Text size="sm" c="dimmed" mb="md">
        {t('settings.helpLinksSubtitle')}
      </Text>
      <Stack gap="xs">
        {HELP_LINK_DEFAULTS.map(({ menuKey, labelKey, defaultUrl }) => (
          <div key={menuKey} className={classes.link}>
            <span>{t(labelKey)}</span>
            <TextInput
              type="url"
              aria-label={t(labelKey)}
              dir="ltr"
              placeholder={defaultUrl}
              value={typed[menuKey] ?? stored[menuKey] ?? ''}
              onChange={({ currentTarget: { value } }) => setTyped((now) => ({ ...now, [menuKey]: value }))}
            />
            <span className={classes.mark}>
              {changed.some(({ menu_key }) => menu_key === menuKey) && '•'}
            </span>
          </div>
        ))}
        <FailureAlert error={save.error && t('settings.helpLinksSaveError')} />
        <Group justify="flex-end">
          <Button
            variant="filled"
            color="teal"
            disabled={changed.length === 0}
            loading={save.isPending}
            onClick={() => save.press(changed)}
          >
            {t('common.save')}
          </Button>
        </Group>
      </Stack>
    </PageCard>
  );
}
