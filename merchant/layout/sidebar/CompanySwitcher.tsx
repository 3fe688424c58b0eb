/*
 * Lets the user choose which company the sidebar shows, and create or edit companies kept in this
 * device's storage. The list joins the company from `useMe` with the stored ones, and the selected
 * id picks the current one for the button, the check mark and the edit dialog. A single `shown`
 * state decides between the menu, a dialog or neither, and `show` reports each change to `onHold`.
 * A dialog hands its result to `save`, which updates the list, the storage and the selection
 * before it closes the dialog.
 */
import { Avatar, Menu, Text, Tooltip, UnstyledButton } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { nameInitials } from '../../../common/office/values/names';
import { useAuthStore } from '../../frame/session';
import { useMe } from '../../shared/useMe';
import { CompanyDialog } from './CompanyDialog';
import classes from './CompanySwitcher.module.css';
import { type Company, listCompanies, listLocalCompanies, saveLocalCompanies } from './companies';

interface CompanySwitcherProps {
  /**
   * Leaves only the picture in the button; the company's name then moves to the tooltip.
   */
  compact: boolean;
  /** Called when the menu or a dialog opens or closes. */
  onHold: ((held: boolean) => void) | undefined;
}

export function CompanySwitcher(props: CompanySwitcherProps) {
  // Without claims the id is 0, so hooks below still get a number.
  const tenantId = useAuthStore((state) => state.claims?.tenant_id ?? 0);
  // The key remounts everything for another tenant. The stored list and the selection are read by
  // `useState` initialisers, which run only on mount, so without it the former tenant's companies
  // would stay.
  return <TenantCompanies key={tenantId} tenantId={tenantId} {...props} />;
}

/**
 * Shows the company, and others that are only stored on this device. Choosing one only changes what is shown here.
 */
function TenantCompanies({ tenantId, compact, onHold }: CompanySwitcherProps & { tenantId: number }) {
  const { t } = useTranslation();
  const { data: me } = useMe();
  // Storage is read once per mount; after that `save` writes the state and the storage together.
  const [local, setLocal] = useState(() => listLocalCompanies(tenantId));
  // Prefers the stored company with the tenant's own id, then the first stored one. With tenant 7
  // and nothing stored this gives 7, which the service's company doesn't have (its id is 0), so
  // `current` falls back to the first in the list.
  const [selectedId, setSelectedId] = useState(
    (local.find(({ id }) => id === tenantId) ?? local[0])?.id ?? tenantId,
  );
  const [search, setSearch] = useState('');
  // One value for the menu and both dialogs, so that two of them can't be open at once.
  const [shown, setShown] = useState<'menu' | 'create' | 'edit' | null>(null);

  const companies = listCompanies(me, local);
  // An id that isn't in the list gives the first company. If the list is empty, as it is before
  // `me` has loaded with nothing stored, a placeholder such as "Company #7" keeps the button
  // labelled.
  const current = companies.find(({ id }) => id === selectedId) ??
    companies[0] ?? { id: tenantId, name: `Company #${tenantId}` };
  // Spaces around the text and upper case don't matter: " NORTH" becomes "north". Empty text is
  // part of every name, so it lists all companies.
  const wanted = search.trim().toLowerCase();
  const matches = companies.filter(({ name }) => name.toLowerCase().includes(wanted));

  // Changes of `shown` go through here so that `onHold` stays in step. The items that open a
  // dialog have `closeMenuOnClick` off, because the menu's own closing would call `show(null)` and
  // drop the dialog.
  function show(next: typeof shown) {
    setShown(next);
    onHold?.(next !== null);
  }

  // A company whose id is already stored is replaced in its place, any other is appended. Either
  // way it becomes the selected one.
  function save(company: Company) {
    const known = local.some(({ id }) => id === company.id);
    const next = known ? local.map((one) => (one.id === company.id ? company : one)) : [...local, company];
    setLocal(next);
    saveLocalCompanies(tenantId, next);
    setSelectedId(company.id);
    show(null);
  }

  return (
    <>
      <Menu
        position="right-start"
        // On a phone there is less room beside the sidebar.
        middlewares={{ shift: { crossAxis: true } }}
        width={240}
        opened={shown === 'menu'}
        onChange={(opened) => show(opened ? 'menu' : null)}
      >
        <Menu.Target>
          <Tooltip label={current.name} position="right" disabled={!compact}>
            <UnstyledButton className={classes.target} data-compact={compact} aria-label={current.name}>
              <CompanyPicture company={current} size={compact ? 32 : 28} radius={compact ? 'md' : 'xl'} />
              {!compact && (
                <>
                  <Text span fw={600} truncate maw={120} dir="auto">
                    {current.name}
                  </Text>
                  <IconChevronDown size={16} stroke={1.6} />
                </>
              )}
            </UnstyledButton>
          </Tooltip>
        </Menu.Target>
        <Menu.Dropdown>
          <Menu.Search
            value={search}
            onChange={(event) => setSearch(event.currentTarget.value)}
            placeholder={t('company.searchCompany')}
            aria-label={t('company.searchCompany')}
            leftSection={<IconSearch size={16} stroke={1.6} />}
          />
          <Menu.Divider />
          <div className={classes.list}>
            {matches.map((company) => (
              <Menu.Item
                key={company.id}
                onClick={() => setSelectedId(company.id)}
                leftSection={<CompanyPicture company={company} size={24} radius="xl" />}
                rightSection={company.id === current.id && <IconCheck size={16} stroke={1.6} />}
              >
                <Text size="sm" truncate maw={180} dir="auto">
                  {company.name}
                </Text>
              </Menu.Item>
            ))}
            {matches.length === 0 && (
              <Text c="dimmed" size="sm" px="sm" py="xs">
                {t('company.noCompanies')}
              </Text>
            )}
          </div>
          <Menu.Divider />
          {!current.isReadOnly && (
            <Menu.Item
              leftSection={<IconPencil size={16} stroke={1.6} />}
              closeMenuOnClick={false}
              onClick={() => show('edit')}
              data-testid="company-edit-open"
            >
              {t('company.editCompany')}
            </Menu.Item>
          )}
          <Menu.Item
            leftSection={<IconPlus size={16} stroke={1.6} />}
            closeMenuOnClick={false}
            onClick={() => show('create')}
            data-testid="company-create-open"
          >
            {t('company.createCompany')}
          </Menu.Item>
        </Menu.Dropdown>
      </Menu>
      {(shown === 'create' || shown === 'edit') && (
        <CompanyDialog company={shown === 'edit' ? current : null} onSave={save} onClose={() => show(null)} />
      )}
    </>
  );
}

interface CompanyPictureProps {
  company: Company;
  size: number;
  radius: string;
}

/**
 * The avatar shows the initials if there is no logo or it can't be loaded. Its `alt` is empty
 * because the name is already in the text or the label around it.
 */
const CompanyPicture = ({ company, size, radius }: CompanyPictureProps) => (
  <Avatar src={company.logo_url} alt="" size={size} radius={radius} color="teal" variant="filled">
    {nameInitials(company.name)}
  </Avatar>
);
