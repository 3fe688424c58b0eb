import { ActionIcon, Button, Menu } from '@mantine/core';
import IconBookmark from '@tabler/icons-react/icons/IconBookmark';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import IconDots from '@tabler/icons-react/icons/IconDots';
import IconDownload from '@tabler/icons-react/icons/IconDownload';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { Link } from 'react-router';
import { PageHead } from '../../../../common/office/PageHead';
import { toastFailure } from '../../../../common/office/toasts';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { exportEntries } from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import classes from './EntriesPage.module.css';
import { type EntryView, filterOf } from './listFilter';
import { SaveFilterDialog } from './SaveFilterDialog';

/** The page's heading, with the actions for all matching entries. */
export function EntriesHead({ view }: { view: EntryView }) {
  const { t, i18n } = useTranslation();
  const isPhone = useScreenUpTo('uprightTablet');
  const [isSaving, setIsSaving] = useState(false);
  const [isExporting, setIsExporting] = useState(false);

  async function save(format: 'csv' | 'tsv') {
    setIsExporting(true);
    try {
      await exportEntries(filterOf(view, i18n.language), format);
    } catch (error) {
      toastFailure(error);
    }
    setIsExporting(false);
  }

  const files = (['csv', 'tsv'] as const).map((format) => (
    <Menu.Item key={format} onClick={() => void save(format)}>
      {isPhone && `${t('entries.list.exportCta')} `}
      {t(`common.format.${format}`)}
    </Menu.Item>
  ));

  return (
    <div className={classes.head}>
      <PageHead title={t('entries.list.title')} note={t('entries.list.description')}>
        {isPhone ? (
          // No button for a new entry here, as the layout's header has one.
          <Menu position="bottom-end">
            <Menu.Target>
              <ActionIcon variant="default" aria-label={t('common.field.actions')} loading={isExporting}>
                <IconDots size={18} stroke={1.6} />
              </ActionIcon>
            </Menu.Target>
            <Menu.Dropdown>
              <Menu.Item onClick={() => setIsSaving(true)}>{t('entries.list.saveFilterCta')}</Menu.Item>
              {files}
            </Menu.Dropdown>
          </Menu>
        ) : (
          <>
            <Button leftSection={<IconBookmark size={16} stroke={1.6} />} onClick={() => setIsSaving(true)}>
              {t('entries.list.saveFilterCta')}
            </Button>
            <Menu position="bottom-end">
              <Menu.Target>
                <Button
                  loading={isExporting}
                  leftSection={<IconDownload size={16} stroke={1.6} />}
                  rightSection={<IconChevronDown size={16} stroke={1.6} />}
                >
                  {t('entries.list.exportCta')}
                </Button>
              </Menu.Target>
              <Menu.Dropdown>{files}</Menu.Dropdown>
            </Menu>
            <Button
              component={Link}
              to="/entries/new"
              variant="filled"
              leftSection={<IconPlus size={16} stroke={1.6} />}
            >
              {t('common.actions.newEntry')}
            </Button>
          </>
        )}
        <SaveFilterDialog view={view} opened={isSaving} onClose={() => setIsSaving(false)} />
      </PageHead>
    </div>
  );
}
