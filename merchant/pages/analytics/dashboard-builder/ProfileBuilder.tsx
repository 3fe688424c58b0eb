import { Button, Select } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { dashboardQueries } from '../../../api/figures/dashboards';
import { LayoutEditor, type LayoutEditorProps } from './LayoutEditor';

/** The user's own dashboards, which the analytics page offers as saved views. */
export function ProfileBuilder({ range }: Pick<LayoutEditorProps, 'range'>) {
  const { t } = useTranslation();
  /** `editorKey` remounts the editor when another profile is opened, but not when a new one gets its id on saving. */
  const [{ profileId, editorKey }, setOpened] = useState({
    profileId: null as number | null,
    editorKey: 0,
  });
  const open = (id: number | null) =>
    id !== profileId && setOpened({ profileId: id, editorKey: editorKey + 1 });
  const profiles = useQuery(dashboardQueries.layouts());
  const layouts = profiles.data?.layouts ?? [];

  return (
    <LayoutEditor
      key={editorKey}
      range={range}
      layoutsQuery={profiles}
      savedLayout={layouts.find(({ id }) => id === profileId)}
      newLayout={{ name: t('analytics.builder.newProfileName'), role: null }}
      onSaved={({ id }) => setOpened({ profileId: id, editorKey })}
      onRemoved={() => open(null)}
    >
      <Select
        clearable
        label={t('analytics.builder.profileSelect')}
        placeholder={t('analytics.builder.profileSelectPlaceholder')}
        data={layouts.map(({ id, name }) => ({ value: String(id), label: name }))}
        value={profileId === null ? null : String(profileId)}
        onChange={(id) => open(id === null ? null : Number(id))}
      />
      <Button onClick={() => open(null)}>{t('analytics.builder.newProfile')}</Button>
    </LayoutEditor>
  );
}
