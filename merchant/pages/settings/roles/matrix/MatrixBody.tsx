import { Badge, Text } from '@mantine/core';
import { useCallbackRef } from '@mantine/hooks';
import IconApps from '@tabler/icons-react/icons/IconApps';
import IconBolt from '@tabler/icons-react/icons/IconBolt';
import IconChartBar from '@tabler/icons-react/icons/IconChartBar';
import IconEyeOff from '@tabler/icons-react/icons/IconEyeOff';
import IconInbox from '@tabler/icons-react/icons/IconInbox';
import IconReceipt from '@tabler/icons-react/icons/IconReceipt';
import IconSettings from '@tabler/icons-react/icons/IconSettings';
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { StoredSwitch } from '../../../../../common/office/form/StoredSwitch';
import { Ltr } from '../../../../../common/office/Ltr';
import type { Grants, HrmPermission } from '../../../../api/staff/roles';
import classes from './Matrix.module.css';
import {
  groupPermissions,
  type MatrixFilter,
  moduleLabelKey,
  type PermissionCategory,
  permissionLabel,
} from './permissionGroups';

const ICONS: Record<PermissionCategory['value'], typeof IconApps> = {
  feature: IconApps,
  report: IconChartBar,
  queue: IconInbox,
  action: IconBolt,
  settings: IconSettings,
  billing: IconReceipt,
  field_mask: IconEyeOff,
};

interface MatrixBodyProps {
  permissions: readonly HrmPermission[];
  granted: Grants;
  filter: MatrixFilter;
  /** The permission that is being saved. */
  pendingCode: string | undefined;
  onPress(code: string, allowed: boolean): void;
}

export function MatrixBody({ permissions, granted, filter, pendingCode, onPress }: MatrixBodyProps) {
  const { t, i18n } = useTranslation();
  const press = useCallbackRef(onPress);
  const { isEmpty, groups } = useMemo(
    () => groupPermissions(permissions, filter, i18n.language),
    [permissions, filter, i18n.language],
  );
  const count = (shown: readonly HrmPermission[]) => shown.filter(({ code }) => granted.get(code)).length;

  if (isEmpty) {
    return (
      <Text c="dimmed" ta="center" p="xl">
        {t('hrm.noFilterMatches')}
      </Text>
    );
  }
  return (
    <div className={classes.groups}>
      {groups.map(({ category, permissions: categoryPermissions, modules }) => {
        const Icon = ICONS[category.value];
        return (
          <section key={category.value} aria-label={t(category.labelKey)}>
            <div className={classes.groupHead}>
              <Icon size={18} stroke={1.6} />
              {t(category.labelKey)}
              <Badge color={count(categoryPermissions) > 0 ? 'teal' : 'gray'}>
                <Ltr>
                  {count(categoryPermissions)} / {categoryPermissions.length}
                </Ltr>
              </Badge>
            </div>
            {modules.map((module) => (
              <div key={module.code} className={classes.module}>
                <div className={classes.moduleHead}>
                  <span>{t(moduleLabelKey(module.code))}</span>
                  <Ltr className={classes.moduleCount}>
                    {count(module.permissions)} / {module.permissions.length}
                  </Ltr>
                </div>
                <div className={classes.cells}>
                  {module.permissions.map((permission) => (
                    <PermissionCell
                      key={permission.code}
                      code={permission.code}
                      label={permissionLabel(permission, i18n.language)}
                      isGranted={granted.get(permission.code) ?? false}
                      isPending={permission.code === pendingCode}
                      isBlocked={pendingCode !== undefined}
                      onPress={press}
                    />
                  ))}
                </div>
              </div>
            ))}
          </section>
        );
      })}
    </div>
  );
}

interface PermissionCellProps {
  code: string;
  label: string;
  isGranted: boolean;
  isPending: boolean;
  isBlocked: boolean;
  onPress(code: string, allowed: boolean): void;
}

const PermissionCell = memo(function PermissionCell(props: PermissionCellProps) {
  const { code, label, isGranted, isPending, isBlocked, onPress } = props;
  return (
    <div className={classes.cell} title={code} data-granted={isGranted || undefined}>
      <StoredSwitch
        color="teal"
        aria-label={`${code} ${isGranted ? 'allowed' : 'denied'}`}
        classNames={{ body: classes.switchBody, labelWrapper: classes.labelWrapper, label: classes.label }}
        label={
          <>
            {label}
            <span className={classes.code} dir="ltr">
              {code}
            </span>
          </>
        }
        checked={isGranted}
        isPending={isPending}
        isBlocked={isBlocked}
        onPress={(allowed) => onPress(code, allowed)}
      />
    </div>
  );
});
