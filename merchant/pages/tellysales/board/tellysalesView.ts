import { isDataQueueCode } from '../../../api/sales/dataQueues';
import {
  BUILT_IN_TELLYSALES_BUCKETS,
  type LeadSource,
  type TellysalesListParams,
  type TellysalesTargetType,
} from '../../../api/sales/telesales';
import { BOARD_START, type BoardView, boardParams } from '../../../shared/salesBoards/boardView';

export interface TellysalesView extends BoardView {
  /** These three only apply to leads. */
  sub_status: string;
  lead_source: string;
  sort: string;
}

export const TELLYSALES_START: TellysalesView = {
  ...BOARD_START,
  bucket: 'incomplete_cancelled',
  sub_status: 'all',
  lead_source: 'all',
  sort: 'recent',
};

/** Tab for campaign leads. The service uses the same name for their count. */
export const CAMPAIGN_TAB = 'campaign_contacts';

/** The service's name for the bucket of a tab. */
export const serviceBucket = (bucket: string) => (bucket === CAMPAIGN_TAB ? 'raw_data' : bucket);

/** Custom buckets have no list yet. */
export const hasTable = (bucket: string) =>
  isDataQueueCode(bucket) || BUILT_IN_TELLYSALES_BUCKETS.has(serviceBucket(bucket));

export const targetTypeOf = (bucket: string): TellysalesTargetType =>
  isDataQueueCode(bucket) || bucket === 'incomplete_cancelled' ? 'contact' : 'lead';

/** The source that is set for the leads of an uploaded file. */
export const uploadSource = ({ bucket, lead_source }: TellysalesView): LeadSource =>
  bucket === CAMPAIGN_TAB || lead_source === 'campaign' ? 'campaign' : 'bulk_upload';

export function tellysalesParams(view: TellysalesView): TellysalesListParams {
  const bucket = serviceBucket(view.bucket);
  const { source, ...common } = boardParams(view);
  if (bucket !== 'raw_data') return { bucket, source, ...common };
  const leadSource = view.bucket === CAMPAIGN_TAB ? 'campaign' : view.lead_source;
  return {
    bucket,
    ...common,
    ...(view.sub_status !== 'all' && { sub_status: view.sub_status }),
    ...(leadSource !== 'all' && { source: leadSource }),
    ...(view.sort !== 'recent' && { sort: view.sort }),
  };
}
