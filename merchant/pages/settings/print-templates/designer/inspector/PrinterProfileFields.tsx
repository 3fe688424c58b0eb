/*
 * Applies a printer preset or a saved profile to the page, and saves the current page as a named
 * profile. Presets and saved profiles share one select, and the key of the picked option tells
 * them apart. Profiles are loaded and stored by tenant, with a copy in state for the list.
 */
import { Button, Select, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { PrintPageSetup } from '../../../../../api/print/printLayout';
import { useAuthStore } from '../../../../../frame/session';
import classes from './inspector.module.css';
import { loadPrinterProfiles, PRINTER_PRESETS, savePrinterProfile } from './printerProfiles';

interface PrinterProfileFieldsProps {
  page: PrintPageSetup;
  onChange(changes: Partial<PrintPageSetup>): void;
}

/**
 * Keeps a saved profile from clashing with a preset key of the same name.
 */
const SAVED_PREFIX = 'saved:';

export function PrinterProfileFields({ page, onChange }: PrinterProfileFieldsProps) {
  const { t } = useTranslation();
  const tenantId = useAuthStore((state) => state.claims?.tenant_id ?? 0);
  // Loaded in an initializer, so it runs on mount and not on each render.
  const [profiles, setProfiles] = useState(() => loadPrinterProfiles(tenantId));
  const [picked, setPicked] = useState<string | null>(null);
  const [name, setName] = useState('');

  // Looks the key up among the presets first, then among the saved profiles. An unknown key
  // changes nothing.
  function apply(key: string) {
    const preset = PRINTER_PRESETS.find((one) => one.key === key);
    const profile = profiles.find((one) => SAVED_PREFIX + one.name === key);
    if (preset) onChange(preset.page);
    else if (profile) {
      // The name belongs to the profile and not to the page, so it is left out of the change.
      const { name: _, ...saved } = profile;
      onChange(saved);
    }
  }

  // The button is disabled for a blank name, so the trimmed name is not empty here. Loading the
  // profiles again after saving brings the new one into the select.
  function save() {
    savePrinterProfile(tenantId, name.trim(), page);
    setProfiles(loadPrinterProfiles(tenantId));
    setName('');
  }

  return (
    <>
      <Select
        clearable
        allowDeselect={false}
        label={t('settings.designer.printerProfile')}
        placeholder={t('settings.designer.printerProfileHint')}
        classNames={{ label: classes.lineLabel }}
        data={[
          ...PRINTER_PRESETS.map(({ key, label }) => ({ value: key, label })),
          ...profiles.map((profile) => ({ value: SAVED_PREFIX + profile.name, label: `★ ${profile.name}` })),
        ]}
        value={picked}
        onChange={setPicked}
        // Also applies the profile that is already selected, as the page may have changed since.
        onOptionSubmit={apply}
      />
      <div className={classes.saveProfile}>
        <TextInput
          aria-label={t('settings.designer.profileSavePlaceholder')}
          placeholder={t('settings.designer.profileSavePlaceholder')}
          value={name}
          onChange={(event) => setName(event.currentTarget.value)}
        />
        <Button disabled={!name.trim()} onClick={save}>
          {t('settings.designer.profileSave')}
        </Button>
      </div>
    </>
  );
}
