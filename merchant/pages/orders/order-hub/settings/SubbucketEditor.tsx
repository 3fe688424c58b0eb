import { Badge, Group, Stack, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { QueryErrorAlert } from '../../../../../common/office/QueryErrorAlert';
import { moveItem } from '../../../../../common/office/table/moveItem';
import { Sortable } from '../../../../../common/office/table/Sortable';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { orderKeys } from '../../../../api/orders';
import { reorderIncompleteSubbuckets, updateIncompleteSubbucket } from '../../../../api/orderWorkflows';
import { NewSubbucketForm } from './NewSubbucketForm';
import { SettingsPart } from './SettingsPart';
import { SubbucketRow } from './SubbucketRow';
import type { Subbuckets } from './useSubbuckets';

interface SubbucketEditorProps {
  subbuckets: Subbuckets;
  startsCreating: boolean;
  onFailure: (message: string | null) => void;
}

/** The parts of the column `incomplete`: their names, their order, and which of them the board shows. */
export function SubbucketEditor({ subbuckets, startsCreating, onFailure }: SubbucketEditorProps) {
  const { t } = useTranslation();
  const { list, visibility } = subbuckets;
  const touches = [orderKeys.incompleteSubbuckets()];
  const rename = useSentChange(
    ({ code, label }: { code: string; label: string }) =>
      updateIncompleteSubbucket(code, { label_bn: label }),
    { touches, onFailure, onDone: () => showSuccessToast(t('settings.workflowColumnsRenamed')) },
  );
  const reorder = useSentChange(reorderIncompleteSubbuckets, {
    touches,
    onFailure,
    onDone: () => showSuccessToast(t('settings.workflowColumnsReordered')),
  });
  // A moved row stays where it was put while the service hears of it.
  const codes = reorder.isPending ? reorder.variables : (list.data?.map(({ code }) => code) ?? []);
  const rows = codes.flatMap((code) => list.data?.find((subbucket) => subbucket.code === code) ?? []);

  return (
    <SettingsPart title={t('orders.incompleteSubstatusesTitle')} hint={t('orders.incompleteSubstatusesHint')}>
      <NewSubbucketForm startsOpen={startsCreating} onFailure={onFailure} />
      {list.error && <QueryErrorAlert error={list.error} />}
      {list.data && (
        <Stack>
          <Sortable ids={codes} direction="vertical" onReorder={reorder.mutate}>
            {rows.map((subbucket, index) => (
              <SubbucketRow
                key={subbucket.code}
                subbucket={subbucket}
                renaming={rename.isPending ? rename.variables.code : null}
                isSwitching={visibility.isPending}
                isReordering={reorder.isPending}
                canMoveUp={index > 0}
                canMoveDown={index < codes.length - 1}
                onRename={(label, onSaved) =>
                  rename.mutate({ code: subbucket.code, label }, { onSuccess: onSaved })
                }
                onSwitch={(active) => visibility.mutate({ code: subbucket.code, active })}
                onMove={(step) => reorder.mutate(moveItem(codes, index, index + step))}
              />
            ))}
          </Sortable>
          <Group gap="sm" wrap="nowrap" ps={38}>
            <TextInput
              flex={1}
              disabled
              aria-label={t('orders.allIncomplete')}
              value={t('orders.allIncomplete')}
            />
            <Badge color="gray">{t('settings.workflowColumnsSystem')}</Badge>
          </Group>
        </Stack>
      )}
    </SettingsPart>
  );
}
