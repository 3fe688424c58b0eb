import { NativeSelect, type NativeSelectProps, Switch, type SwitchProps } from '@mantine/core';
import { type ComponentProps, useId } from 'react';
import { MeasureField } from '../../../../../shared/print/MeasureField';
import { ColorChoice } from '../../shared/ColorChoice';
import classes from './inspector.module.css';

/** The inspector's fields: one line each, or pairs of numbers that belong together. */

const LINE = { root: classes.line, label: classes.lineLabel, description: classes.lineHint };

interface NumberLineProps extends Omit<ComponentProps<typeof MeasureField>, 'label'> {
  label: string;
  decimals?: number;
}

const roundedProps = ({ value, decimals = 0, ...field }: NumberLineProps) => ({
  ...field,
  value: Number(value.toFixed(decimals)),
  decimalScale: decimals,
});

export const NumberLine = (field: NumberLineProps) => (
  <MeasureField {...roundedProps(field)} classNames={{ ...LINE, input: classes.figure }} />
);

/** A number field with its label inside, for two fields side by side. */
export const PairedNumber = (field: NumberLineProps) => (
  <MeasureField
    {...roundedProps(field)}
    classNames={{ root: classes.paired, label: classes.pairedLabel, input: classes.pairedInput }}
  />
);

interface ChoiceLineProps extends Omit<NativeSelectProps, 'onChange' | 'value'> {
  value: string;
  onChange(value: string): void;
}

export const ChoiceLine = ({ onChange, ...field }: ChoiceLineProps) => (
  <NativeSelect {...field} classNames={LINE} onChange={(event) => onChange(event.currentTarget.value)} />
);

/** A select below its label, for long options. */
export const Choice = ({ onChange, ...field }: ChoiceLineProps) => (
  <NativeSelect
    {...field}
    classNames={{ label: classes.lineLabel }}
    onChange={(event) => onChange(event.currentTarget.value)}
  />
);

interface ColorLineProps {
  label: string;
  value: string;
  onChange(color: string): void;
}

export const ColorLine = (field: ColorLineProps) => <ColorChoice {...field} classNames={LINE} />;

interface SwitchLineProps extends Omit<SwitchProps, 'onChange'> {
  onChange(checked: boolean): void;
}

export const SwitchLine = ({ onChange, ...field }: SwitchLineProps) => (
  <Switch
    {...field}
    labelPosition="left"
    size="sm"
    classNames={{ body: classes.switchBody, labelWrapper: classes.switchText, label: classes.lineLabel }}
    onChange={(event) => onChange(event.currentTarget.checked)}
  />
);

interface SegmentsProps<Value extends string> {
  label: string;
  data: readonly { value: Value; label: string }[];
  value: Value;
  onChange(value: Value): void;
}

/** Plain radio buttons, which need no measuring when another element is selected. */
export function Segments<Value extends string>({ label, data, value, onChange }: SegmentsProps<Value>) {
  const name = useId();
  return (
    <div role="radiogroup" aria-label={label} className={classes.toggles}>
      {data.map((one) => (
        <label key={one.value} className={classes.toggle}>
          <input
            type="radio"
            name={name}
            checked={one.value === value}
            onChange={() => onChange(one.value)}
          />
          {one.label}
        </label>
      ))}
    </div>
  );
}
