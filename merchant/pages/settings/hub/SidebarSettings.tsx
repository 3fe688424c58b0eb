import { SimpleGrid, Title } from '@mantine/core';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { isMenuItemAllowed } from '../../../frame/menuAccess';
import type { MenuItem } from '../../../frame/menuCatalog';
import { menuIcon } from '../../../frame/menuIcons';
import { findMenuItem, sortMenuByPosition } from '../../../frame/menuTree';
import { useAuthStore } from '../../../frame/session';
import classes from './SettingsHub.module.css';

/** The groups that the page's hint sends people to: here they are one press away. */
const GROUPS = ['BUSINESS_SETTINGS', 'SETUP_ALL'].flatMap((key) => findMenuItem(key) ?? []);

export function SidebarSettings() {
  const session = useAuthStore();
  const groups = sortMenuByPosition(GROUPS, session.menuPositions)
    .map((group) => ({
      ...group,
      submenus: (group.submenus ?? []).filter((item) => item.path && isMenuItemAllowed(item, session)),
    }))
    .filter(({ submenus }) => submenus.length > 0);
  return (
    <SimpleGrid cols={{ base: 1, sm: 2 }} className={classes.groups}>
      {groups.map((group) => (
        <SettingsGroup key={group.menuKey} group={group} />
      ))}
    </SimpleGrid>
  );
}

function SettingsGroup({ group }: { group: MenuItem }) {
  const { t } = useTranslation();
  return (
    <nav aria-label={t(group.labelKey)}>
      <Title order={2} size="h4" mb="xs">
        {t(group.labelKey)}
      </Title>
      <div className={classes.list}>
        {group.submenus?.map(({ menuKey, path = '', icon, labelKey }) => {
          const Icon = menuIcon(icon);
          return (
            <Link key={menuKey} to={path} className={classes.row}>
              <Icon size={18} stroke={1.6} />
              <span>{t(labelKey)}</span>
              <IconChevronRight size={16} stroke={1.6} className="crm-arrow" />
            </Link>
          );
        })}
      </div>
    </nav>
  );
}
