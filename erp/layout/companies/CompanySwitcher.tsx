import { FileButton, Menu, Text, UnstyledButton } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import IconPhotoUp from '@tabler/icons-react/icons/IconPhotoUp';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { failureText } from '../../../common/failures/failureText';
import { useChange } from '../../../common/office/calls/useChange';
import { showErrorToast, showSuccessToast } from '../../../common/office/toasts';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { companyChanges, companyQueries } from '../../api/administration/companies';
import { useTranslation } from '../../frame/useTranslation';
import { CompanyAvatar } from '../../shared/companies/CompanyAvatar';
import { useOpenCompany } from '../../shared/companies/useOpenCompany';
import classes from './CompanySwitcher.module.css';
import { CreateCompanyDialog } from './CreateCompanyDialog';
import { useSwitchCompany } from './useSwitchCompany';

/** Shows the open company, and switches to another one. */
export function CompanySwitcher() {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('uprightTablet');
  const { data } = useQuery(companyQueries.active());
  const switchTo = useSwitchCompany();
  const current = useOpenCompany();
  const [search, setSearch] = useState('');
  const [isCreating, creation] = useDisclosure();
  const upload = useChange(companyChanges.uploadCompanyLogo, {
    onDone: () => showSuccessToast(t('common.logoUpdated')),
    onFailure: (error) => showErrorToast(`${t('common.logoUpdateFailed')}: ${failureText(error)}`),
  });

  const searched = search.trim().toLowerCase();
  const matches = (data ?? []).filter(({ name }) => name.toLowerCase().includes(searched));

  function changeLogo(file: File | null) {
    if (!file || !current) return;
    if (file.type.startsWith('image/')) upload.press({ id: current.id, file });
    else showErrorToast(`${t('common.logoUpdateFailed')}: Only image files are allowed`);
  }

  return (
    <>
      <Menu position={isPhone ? 'bottom-start' : 'right-start'} width={280} offset={8}>
        <Menu.Target>
          <UnstyledButton className={classes.capsule}>
            <CompanyAvatar company={current} />
            <Text span fw={600} size="sm" truncate dir="auto" className={classes.name}>
              {current?.name ?? t('common.selectCompany')}
            </Text>
            <IconChevronDown size={16} stroke={1.6} />
          </UnstyledButton>
        </Menu.Target>
        <Menu.Dropdown>
          <Menu.Search
            value={search}
            onChange={(event) => setSearch(event.currentTarget.value)}
            placeholder={t('common.selectCompany')}
            aria-label={t('common.selectCompany')}
            leftSection={<IconSearch size={16} stroke={1.6} />}
          />
          <div className={classes.list}>
            {matches.map((company) => (
              <Menu.Item
                key={company.id}
                leftSection={<CompanyAvatar company={company} />}
                rightSection={
                  company.id === current?.id && <IconCheck size={16} color="var(--bv-amount-in)" />
                }
                onClick={() => switchTo(company.id)}
              >
                <bdi>{company.name}</bdi>
              </Menu.Item>
            ))}
            {matches.length === 0 && (
              <Text c="dimmed" size="sm" px="sm" py="xs">
                {t('common.noData')}
              </Text>
            )}
          </div>
          <Menu.Divider />
          <FileButton accept="image/*" onChange={changeLogo}>
            {({ onClick }) => (
              <Menu.Item
                leftSection={<IconPhotoUp size={16} stroke={1.6} />}
                disabled={!current || upload.isPending}
                closeMenuOnClick={false}
                onClick={onClick}
              >
                {t('common.changeLogo')}
              </Menu.Item>
            )}
          </FileButton>
          <Menu.Item leftSection={<IconPlus size={16} stroke={1.6} />} onClick={creation.open}>
            {t('common.createCompany')}
          </Menu.Item>
        </Menu.Dropdown>
      </Menu>
      <CreateCompanyDialog opened={isCreating} onClose={creation.close} />
    </>
  );
}
