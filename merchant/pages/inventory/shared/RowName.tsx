import classes from './RowName.module.css';

interface RowNameProps {
  name: string;
  isUnfolded: boolean;
  onUnfold: () => void;
}

/** What a row is about. On the phone a row is a block, and a tap on it unfolds the rest. */
export const RowName = ({ name, isUnfolded, onUnfold }: RowNameProps) => (
  <>
    <button type="button" className={classes.unfold} aria-expanded={isUnfolded} onClick={onUnfold}>
      <bdi>{name}</bdi>
    </button>
    <bdi className={classes.plain}>{name}</bdi>
  </>
);
