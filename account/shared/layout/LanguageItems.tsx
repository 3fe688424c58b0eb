import { Menu } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { useLanguage, useTexts } from '../../frame/i18n';

/** Menu items for the two languages, each in its own language. */
export function LanguageItems() {
  const t = useTexts();
  const [language, setLanguage] = useLanguage();
  const entry = (code: 'en' | 'bn', name: string) => (
    <Menu.RadioItem
      value={code}
      lang={code}
      checked={code === language}
      checkIcon={<IconCheck size={16} stroke={1.6} />}
      closeMenuOnClick
      onChange={() => setLanguage(code)}
    >
      {name}
    </Menu.RadioItem>
  );
  return (
    <>
      {entry('en', t('common.langEn'))}
      {entry('bn', t('common.langBn'))}
    </>
  );
}
