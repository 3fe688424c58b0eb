import { Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../../common/office/calls/Loaded';
import type { PressableChange } from '../../../../../../common/office/calls/useChange';
import { StoredSwitch } from '../../../../../../common/office/form/StoredSwitch';
import { roleQueries } from '../../../../../api/staff/roles';
import type { StaffMember } from '../../../../../api/staff/staff';
import { overrideFor, overrideLabel } from './overrides';
import classes from './StaffEditor.module.css';

interface OverridesTabProps {
  member: StaffMember;
  /** The role that is selected in the form, which may not be saved yet. */
  role: string;
  change: PressableChange<{ userId: number; permission_code: string; allowed: boolean | undefined }>;
}

/** Permissions of a single user that differ from those of the role. */
export function OverridesTab({ member, role, change: { press, shown } }: OverridesTabProps) {
  const { t, i18n } = useTranslation();
  const userId = member.user_id;
  const catalogue = useQuery(roleQueries.permissions());
  const grants = useQuery(roleQueries.grants(role));
  const overrides = useQuery(roleQueries.overrides(userId));

  return (
    <Stack gap="sm">
      <div>
        <Text fw={500}>{t('hrm.overrides')}</Text>
        <Text size="sm" c="dimmed">
          {t('hrm.overridesHint')}
        </Text>
      </div>
      <Loaded query={[catalogue, grants, overrides]}>
        {([permissions, granted, userOverrides]) => (
          <div className={classes.overrides}>
            {permissions.map((permission) => {
              const { code } = permission;
              const byRole = granted.get(code) ?? false;
              const override = userOverrides.get(code);
              const label = overrideLabel(permission, i18n.language);
              return (
                <div key={code} className={classes.override} title={code}>
                  <StoredSwitch
                    color="teal"
                    labelPosition="left"
                    classNames={{ body: classes.switchBody, label: classes.switchLabel }}
                    label={label}
                    description={t(override === undefined ? 'hrm.roleDefault' : 'hrm.overrideActive')}
                    checked={override ?? byRole}
                    isPending={shown?.permission_code === code}
                    isBlocked={shown !== undefined}
                    onPress={(allowed) =>
                      press({
                        userId,
                        permission_code: code,
                        allowed: overrideFor({ allowed, byRole, isStoredRole: role === member.role }),
                      })
                    }
                  />
                </div>
              );
            })}
          </div>
        )}
      </Loaded>
    </Stack>
  );
}
