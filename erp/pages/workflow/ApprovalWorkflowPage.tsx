import { Button, Stack } from '@mantine/core';
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { PageHead } from '../../../common/office/PageHead';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { useTranslation } from '../../frame/useTranslation';
import { MainActions } from '../../shared/MainActions';
import { PageTabs } from '../../shared/PageTabs';
import { ApprovalRules } from './ApprovalRules';
import { Decisions } from './Decisions';
import { NewRule } from './NewRule';

const TABS = { rules: ApprovalRules, decisions: Decisions };
type TabName = keyof typeof TABS;

/** The approval rules, and the decisions made so far. */
export default function ApprovalWorkflowPage() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const [tab, setTab] = useState<TabName>('rules');
  const adding = useDialogFor<null>();

  function choose(name: TabName) {
    setTab(name);
    // Removes the filters of the previous tab's list.
    void navigate({ search: '' }, { replace: true });
  }

  return (
    <Stack>
      <PageHead title={t('workflow.page.title')} note={t('workflow.page.description')}>
        <MainActions>
          <Button variant="filled" dir="auto" onClick={() => adding.open(null)}>
            + {t('workflow.rules.newButton')}
          </Button>
        </MainActions>
      </PageHead>
      <PageTabs tabs={TABS} value={tab} onChange={choose} label={(name) => t(`workflow.tabs.${name}`)} />
      <NewRule key={adding.key} opened={adding.opened} onClose={adding.onClose} />
    </Stack>
  );
}
