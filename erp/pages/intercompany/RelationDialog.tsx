import { Group, Modal, Stack, Tabs } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { FactLine } from '../../../common/office/FactLine';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { groupQueries, type IntercompanyRelation } from '../../api/books/group';
import { useTranslation } from '../../frame/useTranslation';
import { CompanyById } from '../../shared/companies/CompanyById';
import { MoneyText } from '../../shared/MoneyText';
import { NettingRuns } from './NettingRuns';

interface RelationDialogProps {
  relation: IntercompanyRelation;
  opened: boolean;
  onClose(): void;
}

const FIGURES = [
  ['netAmount', 'net_amount'],
  ['dueFromA', 'due_from_a'],
  ['dueToA', 'due_to_a'],
  ['dueFromB', 'due_from_b'],
  ['dueToB', 'due_to_b'],
] as const;

export function RelationDialog({ relation, opened, onClose }: RelationDialogProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  return (
    <Modal
      title={t('intercompany.modal.detailTitle')}
      opened={opened}
      onClose={onClose}
      size={780}
      fullScreen={isPhone}
    >
      <Stack>
        <Group gap="lg">
          <span>
            {t('intercompany.companyA')}: <CompanyById id={relation.company_a_id} />
          </span>
          <span>
            {t('intercompany.companyB')}: <CompanyById id={relation.company_b_id} />
          </span>
        </Group>
        <Tabs defaultValue="net" keepMounted={false}>
          <Tabs.List>
            <Tabs.Tab value="net">{t('intercompany.tabs.net')}</Tabs.Tab>
            <Tabs.Tab value="runs">{t('intercompany.tabs.nettingRuns')}</Tabs.Tab>
          </Tabs.List>
          <Tabs.Panel value="net" pt="md">
            <NetPosition relationId={relation.id} />
          </Tabs.Panel>
          <Tabs.Panel value="runs" pt="md">
            <NettingRuns relationId={relation.id} />
          </Tabs.Panel>
        </Tabs>
      </Stack>
    </Modal>
  );
}

/** The balance between the companies, according to the books of each. */
function NetPosition({ relationId }: { relationId: number }) {
  const { t } = useTranslation();
  const net = useQuery(groupQueries.net(relationId));
  return (
    <Loaded query={net}>
      {(position) => (
        <Stack gap={8} maw={360}>
          {FIGURES.map(([name, field]) => (
            <FactLine key={name} label={`${t(`intercompany.${name}`)}:`}>
              <MoneyText isExact value={position[field]} />
            </FactLine>
          ))}
        </Stack>
      )}
    </Loaded>
  );
}
