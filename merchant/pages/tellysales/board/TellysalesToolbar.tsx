import { ActionIcon, FileButton } from '@mantine/core';
import IconUpload from '@tabler/icons-react/icons/IconUpload';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import type { Columns } from '../../../../common/office/table/useColumns';
import { showSuccessToast, toastFailure } from '../../../../common/office/toasts';
import { type TellysalesRow, tellysalesChanges } from '../../../api/sales/telesales';
import { ShowIfPermitted } from '../../../frame/Gates';
import { BoardToolbar } from '../../../shared/salesBoards/BoardToolbar';
import { useBoardPermissions } from '../../../shared/salesBoards/useSalesBoard';
import { CAMPAIGN_TAB, uploadSource } from './tellysalesView';
import type { TellysalesBoard } from './useTellysalesBoard';

export type TellysalesOverlay = 'queues' | 'import' | 'settings';

interface TellysalesToolbarProps {
  board: TellysalesBoard;
  columns: Columns<TellysalesRow>;
  filtersShown: boolean;
  onToggleFilters: () => void;
  onOpen: (overlay: TellysalesOverlay) => void;
}

export function TellysalesToolbar({ board, onOpen, ...bar }: TellysalesToolbarProps) {
  const { t } = useTranslation();
  const { canManage } = useBoardPermissions('tellysales');
  return (
    <BoardToolbar
      {...bar}
      searchLabel={t('tellysales.searchPlaceholder')}
      board={board}
      onOpenQueues={() => onOpen('queues')}
      settingsLabel={t('tellysales.statusSettings')}
      onOpenSettings={canManage ? () => onOpen('settings') : undefined}
    >
      <ShowIfPermitted code="action.tellysales.upload_raw_leads">
        <UploadButton view={board.address.view} />
      </ShowIfPermitted>
    </BoardToolbar>
  );
}

/** Imports leads from a spreadsheet. */
function UploadButton({ view }: { view: TellysalesBoard['address']['view'] }) {
  const { t } = useTranslation();
  const upload = useChange(tellysalesChanges.upload, {
    onDone: () => showSuccessToast(t('tellysales.uploadDone')),
    onFailure: toastFailure,
  });
  const label = t(view.bucket === CAMPAIGN_TAB ? 'tellysales.uploadCampaign' : 'tellysales.upload');
  return (
    <FileButton
      accept=".csv,.xlsx,.xls"
      onChange={(file) => file && upload.press({ file, source: uploadSource(view) })}
    >
      {(button) => (
        <ActionIcon {...button} variant="default" title={label} aria-label={label} loading={upload.isPending}>
          <IconUpload size={18} stroke={1.6} />
        </ActionIcon>
      )}
    </FileButton>
  );
}
