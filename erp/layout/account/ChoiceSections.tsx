import { Stack, Text, UnstyledButton } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconMoon from '@tabler/icons-react/icons/IconMoon';
import IconSun from '@tabler/icons-react/icons/IconSun';
import type { ReactNode } from 'react';
import { chooseLanguage, LANGUAGES } from '../../frame/i18n';
import { THEMES, useTheme } from '../../frame/useTheme';
import { useTranslation } from '../../frame/useTranslation';
import classes from './SettingsDrawer.module.css';

const THEME_NAMES = {
  simple: 'common.theme.simple',
  dark: 'common.theme.dark',
  transparent: 'common.theme.transparent',
  'dark-transparent': 'common.theme.darkTransparent',
} as const;

export function ThemeSection() {
  const { t } = useTranslation();
  const [current, setTheme] = useTheme();
  return (
    <Choices description={t('settings.general.themeDescription')}>
      {THEMES.map((theme) => (
        <Choice key={theme} isChosen={theme === current} onClick={() => setTheme(theme)}>
          {theme.startsWith('dark') ? (
            <IconMoon size={16} stroke={1.6} />
          ) : (
            <IconSun size={16} stroke={1.6} />
          )}
          <span>{t(THEME_NAMES[theme])}</span>
        </Choice>
      ))}
    </Choices>
  );
}

export function LanguageSection() {
  const { t, i18n } = useTranslation();
  return (
    <Choices description={t('settings.general.languageDescription')}>
      {LANGUAGES.map(({ code, name }) => (
        <Choice key={code} isChosen={code === i18n.language} onClick={() => void chooseLanguage(code)}>
          <span lang={code}>{name}</span>
        </Choice>
      ))}
    </Choices>
  );
}

/** Choices apply immediately, without saving. */
function Choices({ description, children }: { description: string; children: ReactNode }) {
  const { t } = useTranslation();
  return (
    <Stack gap="xs">
      <Text c="dimmed">{description}</Text>
      <div>{children}</div>
      <Text size="xs" c="dimmed">
        {t('settings.general.saved')}
      </Text>
    </Stack>
  );
}

interface ChoiceProps {
  isChosen: boolean;
  onClick(): void;
  children: ReactNode;
}

const Choice = ({ isChosen, onClick, children }: ChoiceProps) => (
  <UnstyledButton className={classes.entry} aria-current={isChosen || undefined} onClick={onClick}>
    {children}
    {isChosen && <IconCheck size={16} stroke={1.6} />}
  </UnstyledButton>
);
