import { ActionIcon, Button } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconFileImport from '@tabler/icons-react/icons/IconFileImport';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconSettings from '@tabler/icons-react/icons/IconSettings';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { ColumnSettingsPopover } from '../../../../common/office/table/ColumnSettingsPopover';
import type { Columns } from '../../../../common/office/table/useColumns';
import type { Contact } from '../../../api/sales/contacts';
import { ShowIfPermitted } from '../../../frame/Gates';
import { FROM_LIST } from '../../../shared/BackLink';
import { BoardSearch } from '../../../shared/table/BoardSearch';
import toolbar from '../../../shared/table/toolbar.module.css';
import { ContactImportModal } from './import/ContactImportModal';
import { SubStatusDrawer } from './sub-statuses/SubStatusDrawer';

interface ContactToolbarProps {
  search: { value: string; onChange: (text: string) => void };
  count: number | string | undefined;
  columns: Columns<Contact>;
  filtersShown: boolean;
  onToggleFilters: () => void;
  /** Called on Enter in the search field. */
  onEnter: (field: HTMLInputElement) => void;
}

export function ContactToolbar({ search, count, columns, onEnter, ...filters }: ContactToolbarProps) {
  const { t } = useTranslation();
  const [importOpened, importDialog] = useDisclosure();
  const [settingsOpened, settingsDrawer] = useDisclosure();
  return (
    <div className={toolbar.toolbar}>
      <Button
        component={Link}
        to="/contacts/new"
        state={FROM_LIST}
        px={NARROW}
        leftSection={<IconPlus size={16} stroke={1.6} />}
      >
        {t('contacts.new')}
      </Button>
      <search style={{ display: 'contents' }}>
        <form
          style={{ display: 'contents' }}
          onSubmit={(event) => {
            event.preventDefault();
            const field = event.currentTarget.querySelector('input');
            if (field) onEnter(field);
          }}
        >
          <BoardSearch label={t('contacts.filterSearchPlaceholder')} count={count} {...search} {...filters} />
        </form>
      </search>
      <Button px={NARROW} leftSection={<IconFileImport size={16} stroke={1.6} />} onClick={importDialog.open}>
        {t('contacts.bulkImport')}
      </Button>
      <div className={toolbar.settings}>
        <ShowIfPermitted code="feature.contact_sub_status">
          <ActionIcon
            variant="default"
            title={t('contacts.statusSettings')}
            aria-label={t('contacts.statusSettings')}
            onClick={settingsDrawer.open}
          >
            <IconSettings size={18} stroke={1.6} />
          </ActionIcon>
        </ShowIfPermitted>
        <ColumnSettingsPopover columns={columns} lockedKeys={LOCKED} />
      </div>
      <ContactImportModal opened={importOpened} onClose={importDialog.close} />
      <SubStatusDrawer opened={settingsOpened} onClose={settingsDrawer.close} />
    </div>
  );
}

/** Smaller padding, so that all buttons fit on one line on phones. */
const NARROW = { base: 10, xs: 'md' };
const LOCKED = ['sub_status'];
