import { Badge, Box, Button, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { type PressableChange, useChange } from '../../../common/office/calls/useChange';
import { StoredSwitch } from '../../../common/office/form/StoredSwitch';
import { PageCard } from '../../../common/office/PageCard';
import { type AutomationRecipe, automationChanges, automationQueries } from '../../api/inbox/automation';
import { ShowIfPermitted } from '../../frame/Gates';

const CHASE_RECIPE = 'incomplete_chase';

export function Recipes() {
  const { t } = useTranslation();
  const recipes = useQuery(automationQueries.recipes());
  const switchRecipe = useChange(automationChanges.switchRecipe);
  const [lastRun, setLastRun] = useState<{ executed: number; failed: number; examined: number } | null>(null);
  const runDueSteps = useChange(automationChanges.tick, { onDone: setLastRun });
  return (
    <PageCard
      title={t('automation.recipes')}
      end={
        <ShowIfPermitted code="feature.order_workflow_columns">
          <Button loading={runDueSteps.isPending} onClick={() => runDueSteps.press()}>
            {t('automation.tick')}
          </Button>
        </ShowIfPermitted>
      }
    >
      <Stack gap="xs">
        {lastRun && (
          <Text size="sm" c="dimmed" role="status">
            {t('automation.tickResult', lastRun)}
          </Text>
        )}
        <Loaded query={recipes}>
          {(rows) =>
            rows.length === 0 ? (
              <Text c="dimmed">{t('automation.emptyRecipes')}</Text>
            ) : (
              <Stack gap="xs" role="list">
                {rows.map((recipe) => (
                  <Recipe key={recipe.id} recipe={recipe} change={switchRecipe} />
                ))}
              </Stack>
            )
          }
        </Loaded>
      </Stack>
      <FailureAlert error={runDueSteps.error ?? switchRecipe.error} />
    </PageCard>
  );
}

interface RecipeProps {
  recipe: AutomationRecipe;
  change: PressableChange<{ code: string; active: boolean }>;
}

function Recipe({ recipe: { code, name_bn, active, trigger_patterns }, change }: RecipeProps) {
  const { t } = useTranslation();
  const toggleText = t(active ? 'automation.deactivate' : 'automation.activate');
  return (
    <Box
      role="listitem"
      p="sm"
      bdrs="md"
      bd="1px solid var(--crm-border)"
      bg={code === CHASE_RECIPE ? 'var(--mantine-color-blue-light)' : undefined}
    >
      <Group justify="space-between" gap="sm">
        <div>
          <Group gap="xs">
            <b dir="ltr">{code}</b>
            {code === CHASE_RECIPE && <Badge>{t('automation.chaseBadge')}</Badge>}
            <Badge color={active ? 'teal' : 'gray'}>
              {t(active ? 'automation.active' : 'automation.inactive')}
            </Badge>
          </Group>
          <Text lang="bn">{name_bn}</Text>
          {trigger_patterns.length > 0 && (
            <Text size="sm" c="dimmed" dir="ltr">
              {trigger_patterns.join(', ')}
            </Text>
          )}
        </div>
        <ShowIfPermitted code="feature.order_workflow_columns">
          <StoredSwitch
            checked={active}
            label={toggleText}
            aria-label={`${toggleText}: ${code}`}
            isPending={change.shown?.code === code}
            isBlocked={change.shown !== undefined}
            onPress={(isActive) => change.press({ code, active: isActive })}
          />
        </ShowIfPermitted>
      </Group>
    </Box>
  );
}
