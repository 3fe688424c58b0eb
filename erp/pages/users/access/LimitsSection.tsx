import { Button, Divider, Group, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { userChanges, userQueries } from '../../../api/administration/users';
import { chartQueries, preferredName } from '../../../api/books/chart';
import { projectLabel, projectQueries } from '../../../api/books/projects';
import { useTranslation } from '../../../frame/useTranslation';
import { isChangedMeanwhile } from '../../../shared/isChangedMeanwhile';
import { Limit, type LimitValue } from './Limit';

/** Limits a user to certain categories and projects. Can only be saved after both are loaded. */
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

interface LimitIds {
  categoryIds: readonly number[];
  projectIds: readonly number[];
}
interface EditedLimits {
  categories?: LimitValue;
  projects?: LimitValue;
  /** The limits when the user began to edit them, as edited ones don't change after a refetch. */
  opened?: LimitIds;
}

function LimitsForm({ userId, categoryIds, projectIds }: LimitIds & { userId: number }) {
  const { t } = useTranslation();
  const allCategories = useQuery(chartQueries.categories());
  const allProjects = useQuery(projectQueries.list());
  // Until they are edited, the limits change with each refetch, as the first data may be an outdated cache.
  const [edits, setEdits] = useState<EditedLimits>({});
  const {
    categories = limitOf(categoryIds),
    projects = limitOf(projectIds),
    opened = { categoryIds, projectIds },
  } = edits;
  const onFailure = (error: unknown) =>
    isChangedMeanwhile(error) && setEdits(({ opened: _, ...limits }) => limits);
  const [inputError, setInputError] = useState<string | null>(null);
  const saveProjects = useChange(userChanges.setUserProjectLocks, {
    onDone() {
      showSuccessToast(t('session.accessDrawer.limitSaved'));
      setEdits({});
    },
    onFailure,
  });
  const saveCategories = useChange(userChanges.setUserCategoryLocks, {
    onDone: () =>
      saveProjects.press({ user_id: userId, opened: opened.projectIds, edited: sentIds(projects) }),
    onFailure,
  });

  function save(event: FormEvent) {
    event.preventDefault();
    const missing = isEmpty(categories)
      ? t('session.accessDrawer.validation.selectOneCategoryOrUnrestricted')
      : isEmpty(projects)
        ? t('session.accessDrawer.validation.selectOneProjectOrUnrestricted')
        : null;
    setInputError(missing);
    if (!missing)
      saveCategories.press({ user_id: userId, opened: opened.categoryIds, edited: sentIds(categories) });
  }

  return (
    <Stack component="form" onSubmit={save}>
      <Limit
        title={t('session.accessDrawer.categoryLimit')}
        hint={t('session.accessDrawer.categoryHint')}
        label={t('session.accessDrawer.allowedCategories')}
        emptyText={t('session.accessDrawer.noCategoriesFound')}
        query={allCategories}
        choicesOf={(all) =>
          all
            .filter(({ id, active }) => active || categoryIds.includes(id))
            .map((category) => ({
              value: String(category.id),
              label: preferredName(category),
              otherName: category.name,
            }))
        }
        value={categories}
        onChange={(limit) => setEdits({ ...edits, opened, categories: limit })}
      />
      <Divider />
      <Limit
        title={t('session.accessDrawer.projectLimit')}
        hint={t('session.accessDrawer.projectHint')}
        label={t('session.accessDrawer.allowedProjects')}
        emptyText={t('session.accessDrawer.noProjectsFound')}
        query={allProjects}
        choicesOf={(all) =>
          all.map((project) => ({ value: String(project.id), label: projectLabel(project) }))
        }
        value={projects}
        onChange={(limit) => setEdits({ ...edits, opened, projects: limit })}
      />
      <FailureAlert error={inputError ?? saveCategories.error ?? saveProjects.error} />
      <Group justify="end">
        <Button variant="filled" type="submit" loading={saveCategories.isPending || saveProjects.isPending}>
          {t('session.accessDrawer.saveLimits')}
        </Button>
      </Group>
    </Stack>
  );
}
