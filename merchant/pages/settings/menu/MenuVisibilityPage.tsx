import { Group, Stack, Switch } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../../common/office/form/getChoices';
import { PageHead } from '../../../../common/office/PageHead';
import { menuSettingsQuery } from '../../../api/settings/menuSettings';
import { roleQueries } from '../../../api/staff/roles';
import { Notice } from '../shared/Notice';
import { HelpLinksCard } from './HelpLinksCard';
import { MenuSettings } from './MenuSettings';

const GLOBAL_SCOPE = 'global';

/** Settings for which entries the sidebar shows, for all users or for one role, and in which order. */
export default function MenuVisibilityPage() {
  const { t } = useTranslation();
  const [scope, setScope] = useState(GLOBAL_SCOPE);
  const [isLayout, setIsLayout] = useState(false);
  const rows = useQuery(menuSettingsQuery());
  const roles = getChoices(useQuery(roleQueries.all()));
  const role = roles.all.find(({ id }) => String(id) === scope) ?? null;

  return (
    <Stack className="crm-page">
      <PageHead title={t('settings.menuTitle')} note={t('settings.menuSubtitle')}>
        <Group align="flex-end">
          <SearchSelect
            isView
            w={260}
            label={t('settings.menuScope')}
            {...roles.field}
            data={[
              { value: GLOBAL_SCOPE, label: t('settings.menuScopeGlobal') },
              ...roles.all.map(({ id, name_bn, code }) => ({
                value: String(id),
                label: name_bn || code,
                otherName: code,
              })),
            ]}
            // A colleague may have deleted the role meanwhile.
            value={role ? scope : GLOBAL_SCOPE}
            onChange={(value) => setScope(value ?? GLOBAL_SCOPE)}
          />
          <Switch
            mih="var(--crm-control)"
            styles={{ body: { minHeight: 'inherit', alignItems: 'center' } }}
            label={t('settings.menuEditLayout')}
            checked={isLayout}
            onChange={(event) => setIsLayout(event.currentTarget.checked)}
          />
        </Group>
      </PageHead>
      <Notice color="gray" title={t('settings.menuPolicyTitle')} text={t('settings.menuPolicyBody')}>
        <p>{t('settings.menuDualGateBody')}</p>
        <p>{t('settings.menuOrderHint')}</p>
      </Notice>
      <Loaded query={rows}>
        {({ items }) => <MenuSettings rows={items} role={role} isLayout={isLayout} />}
      </Loaded>
      <HelpLinksCard />
    </Stack>
  );
}
