import { Button, Divider, Group, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { chartQueries, preferredName } from '../../../api/chart';
import { projectLabel, projectQueries } from '../../../api/projects';
import { userChanges, userQueries } from '../../../api/users';
import { useTranslation } from '../../../frame/useTranslation';
import { Limit, type LimitValue } from './Limit';

/** To which categories and projects somebody is confined; nothing can be saved before both were read. */
export function LimitsSection({ userId }: { userId: number }) {
  const categories = useQuery(userQueries.categoryLocks(userId));
  const projects = useQuery(userQueries.projectLocks(userId));
  return (
    <Loaded query={[categories, projects]}>
      {([categoryIds, projectIds]) => (
        <LimitsForm userId={userId} categoryIds={categoryIds} projectIds={projectIds} />
      )}
    </Loaded>
  );
}

const limitOf = (ids: readonly number[]): LimitValue => ({
  isRestricted: ids.length > 0,
  ids: ids.map(String),
});
const sentIds = ({ isRestricted, ids }: LimitValue) => (isRestricted ? ids.map(Number) : []);
const isEmpty = ({ isRestricted, ids }: LimitValue) => isRestricted && ids.length === 0;

interface LimitsFormProps {
  userId: number;
  categoryIds: readonly number[];
  projectIds: readonly number[];
}

function LimitsForm({ userId, categoryIds, projectIds }: LimitsFormProps) {
  const { t } = useTranslation();
  const allCategories = useQuery(chartQueries.categories());
  const allProjects = useQuery(projectQueries.list());
  // Until somebody touches them the limits follow a newer reading: the first may come from an earlier visit.
  const [typed, setTyped] = useState<{ categories?: LimitValue; projects?: LimitValue }>({});
  const { categories = limitOf(categoryIds), projects = limitOf(projectIds) } = typed;
  const [fault, setFault] = useState<string | null>(null);
  const saveProjects = useChange(userChanges.setUserProjectLocks, {
    onDone() {
      showSuccessToast(t('session.accessDrawer.limitSaved'));
      setTyped({});
    },
  });
  const saveCategories = useChange(userChanges.setUserCategoryLocks, {
    onDone: () => saveProjects.press({ user_id: userId, opened: projectIds, edited: sentIds(projects) }),
  });

  function save() {
    const missing = isEmpty(categories)
      ? t('session.accessDrawer.validation.selectOneCategoryOrUnrestricted')
      : isEmpty(projects)
        ? t('session.accessDrawer.validation.selectOneProjectOrUnrestricted')
        : null;
    setFault(missing);
    if (!missing) saveCategories.press({ user_id: userId, opened: categoryIds, edited: sentIds(categories) });
  }

  return (
    <Stack>
      <Limit
        title={t('session.accessDrawer.categoryLimit')}
        hint={t('session.accessDrawer.categoryHint')}
        label={t('session.accessDrawer.allowedCategories')}
        nothing={t('session.accessDrawer.noCategoriesFound')}
        query={allCategories}
        choicesOf={(all) =>
          all
            .filter(({ id, active }) => active || categoryIds.includes(id))
            .map((category) => ({ value: String(category.id), label: preferredName(category) }))
        }
        value={categories}
        onChange={(limit) => setTyped({ ...typed, categories: limit })}
      />
      <Divider />
      <Limit
        title={t('session.accessDrawer.projectLimit')}
        hint={t('session.accessDrawer.projectHint')}
        label={t('session.accessDrawer.allowedProjects')}
        nothing={t('session.accessDrawer.noProjectsFound')}
        query={allProjects}
        choicesOf={(all) =>
          all.map((project) => ({ value: String(project.id), label: projectLabel(project) }))
        }
        value={projects}
        onChange={(limit) => setTyped({ ...typed, projects: limit })}
      />
      <FailureAlert error={fault ?? saveCategories.error ?? saveProjects.error} />
      <Group justify="end">
        <Button variant="filled" loading={saveCategories.isPending || saveProjects.isPending} onClick={save}>
          {t('session.accessDrawer.saveLimits')}
        </Button>
      </Group>
    </Stack>
  );
}
