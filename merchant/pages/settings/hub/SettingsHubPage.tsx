import { SimpleGrid, Stack, Text, Title } from '@mantine/core';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { useAuthStore } from '../../../frame/session';
import classes from './SettingsHub.module.css';
import { isCardOpen, SETTINGS_HUB_CARDS } from './settingsHubCards';

/** The settings that the sidebar's groups don't list. */
export default function SettingsHubPage() {
  const { t } = useTranslation();
  const session = useAuthStore();
  const cards = SETTINGS_HUB_CARDS.filter((card) => isCardOpen(card, session));
  return (
    <Stack className="crm-page">
      <div>
        <Title order={1}>{t('shell.brimvaleSettings')}</Title>
        <Text c="dimmed">{t('settings.hubHintBrimvale')}</Text>
      </div>
      {cards.length === 0 && <div className={classes.empty}>{t('settings.hubEmpty')}</div>}
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        {cards.map(({ path, titleKey, descriptionKey, icon: Icon }) => (
          <Link key={path} to={path} className={classes.card}>
            <span className={classes.tile}>
              <Icon size={22} stroke={1.5} />
            </span>
            <span className={classes.text}>
              <b>{t(titleKey)}</b>
              <Text span size="sm" c="dimmed" lineClamp={2}>
                {t(descriptionKey)}
              </Text>
            </span>
            <IconChevronRight size={18} stroke={1.6} className="crm-arrow" />
          </Link>
        ))}
      </SimpleGrid>
    </Stack>
  );
}
