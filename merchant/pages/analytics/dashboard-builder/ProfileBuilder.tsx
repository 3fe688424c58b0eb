import { Button, Select } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { dashboardQueries } from '../../../api/figures/dashboards';
import { LayoutEditor, type LayoutEditorProps } from './LayoutEditor';

/** The user's own dashboards, which the analytics page offers as saved views. */
export function ProfileBuilder({ range }: Pick<LayoutEditorProps, 'range'>) {
  const { t } = useTranslation();
  /** `turn` remounts the editor when another profile is opened, but not when a new one gets its id on saving. */
  const [{ profileId, turn }, setOpened] = useState({ profileId: null as number | null, turn: 0 });
  const open = (id: number | null) => id !== profileId && setOpened({ profileId: id, turn: turn + 1 });
  const profiles = useQuery(dashboardQueries.layouts());
  const layouts = profiles.data?.layouts ?? [];

  return (
    <LayoutEditor
      key={turn}
      range={range}
      storage={profiles}
      stored={layouts.find(({ id }) => id === profileId)}
      fresh={{ name: t('analytics.builder.newProfileName'), role: null }}
      onSaved={({ id }) => setOpened({ profileId: id, turn })}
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
