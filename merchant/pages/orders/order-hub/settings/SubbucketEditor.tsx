import { Badge, Group, Stack, TextInput } from '@mantine/core';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { moveItem } from '../../../../../common/office/table/moveItem';
import { Sortable } from '../../../../../common/office/table/Sortable';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { subbucketChanges } from '../../../../api/orders/orderWorkflows';
import { NewSubbucketForm } from './NewSubbucketForm';
import { SettingsPart } from './SettingsPart';
import { SubbucketRow } from './SubbucketRow';
import type { Subbuckets } from './useSubbuckets';

interface SubbucketEditorProps {
  subbuckets: Subbuckets;
  startsCreating: boolean;
}

/** Edits the names, the order and the visibility of the subbuckets of the column `incomplete`. */
export function SubbucketEditor({ subbuckets, startsCreating }: SubbucketEditorProps) {
  const { t } = useTranslation();
  const { list, visibility } = subbuckets;
  const renamed = useRef<() => void>(undefined);
  const rename = useChange(subbucketChanges.update, {
    onDone() {
      renamed.current?.();
      showSuccessToast(t('settings.workflowColumnsRenamed'));
    },
  });
  const reorder = useChange(subbucketChanges.reorder, {
    onDone: () => showSuccessToast(t('settings.workflowColumnsReordered')),
  });
  // Shows the new order while it is being saved.
  const codes = reorder.shown ?? list.data?.map(({ code }) => code) ?? [];
  const rows = codes.flatMap((code) => list.data?.find((subbucket) => subbucket.code === code) ?? []);

  return (
    <SettingsPart
      error={rename.error ?? reorder.error}
      title={t('orders.incompleteSubstatusesTitle')}
      hint={t('orders.incompleteSubstatusesHint')}
    >
      <NewSubbucketForm startsOpen={startsCreating} />
      <FailureAlert error={list.error} onRetry={() => void list.refetch()} />
      {list.data && (
        <Stack>
          <Sortable ids={codes} direction="vertical" onReorder={reorder.press}>
            {rows.map((subbucket, index) => (
              <SubbucketRow
                key={subbucket.code}
                subbucket={subbucket}
                renaming={rename.pending?.code ?? null}
                isSwitching={visibility.isPending}
                failure={visibility.failed?.code === subbucket.code ? visibility.failure : null}
                isReordering={reorder.isPending}
                canMoveUp={index > 0}
                canMoveDown={index < codes.length - 1}
                onRename={(label_bn, onSaved) => {
                  renamed.current = onSaved;
                  rename.press({ code: subbucket.code, label_bn });
                }}
                onSwitch={(active) => visibility.press({ code: subbucket.code, active })}
                onMove={(step) => reorder.press(moveItem(codes, index, index + step))}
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
