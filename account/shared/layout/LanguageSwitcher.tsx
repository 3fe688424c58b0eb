import { ActionIcon, Menu } from '@mantine/core';
import IconLanguage from '@tabler/icons-react/icons/IconLanguage';
import { useTexts } from '../../frame/i18n';
import { LanguageItems } from './LanguageItems';

export function LanguageSwitcher() {
  const t = useTexts();
  return (
    <Menu position="bottom-end" width={180}>
      <Menu.Target>
        <ActionIcon aria-label={t('common.language')}>
          <IconLanguage size={20} stroke={1.6} />
        </ActionIcon>
      </Menu.Target>
      <Menu.Dropdown>
        <LanguageItems />
      </Menu.Dropdown>
    </Menu>
  );
}
