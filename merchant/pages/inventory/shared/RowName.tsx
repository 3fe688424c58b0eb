import classes from './RowName.module.css';

interface RowNameProps {
  name: string;
  isUnfolded: boolean;
  onUnfold: () => void;
}

/** Name of a row. On phones, the row is a block that expands on tap. */
export const RowName = ({ name, isUnfolded, onUnfold }: RowNameProps) => (
  <>
    <button type="button" className={classes.unfold} aria-expanded={isUnfolded} onClick={onUnfold}>
      <bdi>{name}</bdi>
    </button>
    <bdi className={classes.plain}>{name}</bdi>
  </>
);
