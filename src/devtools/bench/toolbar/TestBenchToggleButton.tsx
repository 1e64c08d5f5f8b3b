/*
 * Draws a button for a boolean that the parent holds; icon, tooltip and pressed state follow
 * isActive together.
 */
import type { ComponentType } from 'react';
import { TestBenchButton } from './TestBenchButton';

interface TestBenchToggleButtonProps {
  label: string;
  isActive: boolean;
  /** Each says how things are and what a click does. */
  activeTooltip: string;
  inactiveTooltip: string;
  ActiveIcon: ComponentType;
  InactiveIcon: ComponentType;
  /**
   * Gets the state wanted next, not the present one: true when isActive is false.
   */
  onChange: (isActive: boolean) => void;
}

export function TestBenchToggleButton(props: TestBenchToggleButtonProps) {
  const { label, isActive, onChange } = props;
  // JSX takes a lower-case name for an HTML tag, so the chosen component needs a capitalised
  // variable.
  const Icon = isActive ? props.ActiveIcon : props.InactiveIcon;
  return (
    <TestBenchButton
      label={label}
      tooltip={isActive ? props.activeTooltip : props.inactiveTooltip}
      pressed={isActive}
      onClick={() => onChange(!isActive)}
    >
      <Icon />
    </TestBenchButton>
  );
}
