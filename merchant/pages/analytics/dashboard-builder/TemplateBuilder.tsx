import { Select } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { dashboardQueries, TEMPLATE_ROLE_OPTIONS } from '../../../api/figures/dashboards';
import { LayoutEditor, type LayoutEditorProps } from './LayoutEditor';

const FIRST_ROLE = 'admin';

/** The default dashboard of a role: the first template in its list. */
export function TemplateBuilder({ range }: Pick<LayoutEditorProps, 'range'>) {
  const { t } = useTranslation();
  const [{ role, editorKey }, setOpened] = useState({ role: FIRST_ROLE, editorKey: 0 });
  const open = (next: string) => setOpened({ role: next, editorKey: editorKey + 1 });
  const templates = useQuery(dashboardQueries.roleTemplates(role));
  return (
    <LayoutEditor
      key={editorKey}
      range={range}
      layoutsQuery={templates}
      savedLayout={templates.data?.layouts[0]}
      newLayout={{ name: t('analytics.builder.newRoleTemplateName', { role }), role }}
      onRemoved={() => open(role)}
    >
      <Select
        label={t('analytics.builder.roleSelect')}
        data={TEMPLATE_ROLE_OPTIONS}
        value={role}
        onChange={(value) => open(value ?? FIRST_ROLE)}
      />
    </LayoutEditor>
  );
}
