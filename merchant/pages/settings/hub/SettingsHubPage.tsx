import { SimpleGrid, Stack, Text, Title } from '@mantine/core';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { PageHead } from '../../../../common/office/PageHead';
import { menuIcon } from '../../../frame/menuIcons';
import { useAuthStore } from '../../../frame/session';
import classes from './SettingsHub.module.css';
import { accessibleSettings, isCardAccessible, SETTINGS_HUB_CARDS } from './settingsHubCards';

/** All settings: first those that the sidebar's groups don't list, then these groups. */
export default function SettingsHubPage() {
  const { t } = useTranslation();
  const session = useAuthStore();
  const cards = SETTINGS_HUB_CARDS.filter((card) => isCardAccessible(card, session));
  const groups = accessibleSettings(session, session.menuPositions);
  return (
    <Stack className="crm-page" gap="lg">
      <PageHead title={t('shell.brimvaleSettings')} note={t('settings.hubHintBrimvale')} />
      {cards.length === 0 && groups.length === 0 && (
        <div className={classes.empty}>{t('settings.hubEmpty')}</div>
      )}
      {cards.length > 0 && (
        <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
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
      )}
      {groups.map(({ menuKey, labelKey, submenus = [] }) => (
        <Stack key={menuKey} component="nav" gap="xs" aria-label={t(labelKey)}>
          <Title order={2} size="h4">
            {t(labelKey)}
          </Title>
          <SimpleGrid cols={{ base: 1, xs: 2, md: 3 }} spacing="sm" verticalSpacing="sm">
            {submenus.map(({ path = '', labelKey: name, icon }) => {
              const Icon = menuIcon(icon);
              return (
                <Link key={path} to={path} className={classes.card} data-small>
                  <Icon size={20} stroke={1.6} />
                  <span className={classes.name}>{t(name)}</span>
                  <IconChevronRight size={16} stroke={1.6} className="crm-arrow" />
                </Link>
              );
            })}
          </SimpleGrid>
        </Stack>
      ))}
    </Stack>
  );
}
