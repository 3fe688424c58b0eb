import { ActionIcon, Badge, UnstyledButton } from '@mantine/core';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import IconShield from '@tabler/icons-react/icons/IconShield';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useTranslation } from 'react-i18next';
import type { HrmRole } from '../../../api/staff/roles';
import classes from './Roles.module.css';
import { roleCardName } from './roleNames';

interface RoleCardProps {
  role: HrmRole;
  isSelected: boolean;
  isBusy: boolean;
  onSelect(): void;
  onRename(): void;
  onDelete(): void;
}

/** The button that selects the role covers the card. The small ones are siblings, as buttons can't be nested. */
export function RoleCard({ role, isSelected, isBusy, onSelect, onRename, onDelete }: RoleCardProps) {
  const { t, i18n } = useTranslation();
  const name = roleCardName(role, i18n.language);
  const small = { size: 28, className: classes.small };
  return (
    <div className={classes.card} data-selected={isSelected || undefined}>
      <IconShield size={18} stroke={1.6} className={classes.shield} />
      <UnstyledButton
        className={classes.select}
        aria-pressed={isSelected}
        title={role.code}
        onClick={onSelect}
      >
        <bdi>{name}</bdi>
      </UnstyledButton>
      <div className={classes.below}>
        <Badge color={role.is_system ? 'violet' : 'teal'}>
          {t(role.is_system ? 'hrm.systemRole' : 'hrm.customRole')}
        </Badge>
        {!role.is_system && (
          <div className={classes.buttons}>
            <ActionIcon
              {...small}
              title={t('hrm.renameRole')}
              aria-label={`${t('hrm.renameRole')}: ${name}`}
              onClick={onRename}
            >
              <IconPencil size={16} stroke={1.6} />
            </ActionIcon>
            <ActionIcon
              {...small}
              title={t('hrm.deleteRole')}
              aria-label={`${t('hrm.deleteRole')}: ${name}`}
              disabled={isBusy}
              onClick={onDelete}
            >
              <IconTrash size={16} stroke={1.6} />
            </ActionIcon>
          </div>
        )}
      </div>
    </div>
  );
}
