import { Badge, Card, Skeleton, Text, TextInput, Title } from '@mantine/core';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { roleChanges, roleQueries } from '../../../../api/staff/roles';
import { humanizeCode } from '../roleNames';
import { FilterPills } from './FilterPills';
import classes from './Matrix.module.css';
import { MatrixBody } from './MatrixBody';
import { type MatrixFilter, moduleLabelKey, modulesOf, PERMISSION_CATEGORIES } from './permissionGroups';

interface PermissionMatrixProps {
  role: string;
  filter: MatrixFilter;
  onFilter(filter: MatrixFilter): void;
  onDone(): void;
  onFailure(error: unknown): void;
}

/** All permissions, with switches for those of the role. */
export function PermissionMatrix({ role, filter, onFilter, onDone, onFailure }: PermissionMatrixProps) {
  const { t, i18n } = useTranslation();
  const catalogue = useQuery(roleQueries.permissions());
  const grants = useQuery(roleQueries.grants(role));
  const change = useChange(roleChanges.setPermission, { onDone, onFailure });

  return (
    <Card padding={0} component="section" aria-label={t('hrm.permissionMatrix')} className={classes.matrix}>
      <div className={classes.head}>
        <Title order={2} size="h3">
          {t('hrm.permissionMatrix')}
        </Title>
        <Badge color="brand">{i18n.language === 'en' ? humanizeCode(role) : role}</Badge>
        <Text component="bdi" size="sm" c="dimmed">
          {catalogue.data &&
            grants.data &&
            t('hrm.permissionsGranted', {
              granted: catalogue.data.filter(({ code }) => grants.data.get(code)).length,
              total: catalogue.data.length,
            })}
        </Text>
        <TextInput
          className={classes.search}
          aria-label={t('hrm.searchPermissions')}
          placeholder={t('hrm.searchPermissions')}
          leftSection={<IconSearch size={16} stroke={1.6} />}
          value={filter.search}
          onChange={({ currentTarget }) => onFilter({ ...filter, search: currentTarget.value })}
        />
      </div>
      <Loaded query={[catalogue, grants]} skeleton={<MatrixSkeleton />}>
        {([permissions, granted]) => {
          const modules = modulesOf(permissions);
          return (
            <>
              <div className={classes.filters}>
                <FilterPills
                  title={t('hrm.categoryFilter')}
                  selected={filter.category}
                  onSelect={(category) => onFilter({ ...filter, category, module: 'all' })}
                  pills={[
                    { value: 'all', label: t('hrm.catAll'), count: permissions.length },
                    ...PERMISSION_CATEGORIES.map(({ value, labelKey, includes }) => ({
                      value,
                      label: t(labelKey),
                      count: permissions.filter(includes).length,
                    })).filter(({ count }) => count > 0),
                  ]}
                />
                {modules.length > 1 && (
                  <FilterPills
                    title={t('hrm.moduleFilter')}
                    selected={filter.module}
                    onSelect={(module) => onFilter({ ...filter, module })}
                    pills={[
                      { value: 'all', label: t('hrm.moduleAll') },
                      ...modules.map((value) => ({ value, label: t(moduleLabelKey(value)) })),
                    ]}
                  />
                )}
              </div>
              <MatrixBody
                permissions={permissions}
                granted={granted}
                filter={filter}
                pendingCode={change.shown?.permission_code}
                onPress={(permission_code, allowed) => change.press({ role, permission_code, allowed })}
              />
            </>
          );
        }}
      </Loaded>
    </Card>
  );
}

const MatrixSkeleton = () => (
  <div className={classes.cells} aria-hidden>
    {Array.from({ length: 8 }, (_, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the skeletons never change
      <div key={index} className={classes.cell}>
        <Skeleton w={38} h={20} radius="xl" />
        <Skeleton w="45%" h={12} />
      </div>
    ))}
  </div>
);
