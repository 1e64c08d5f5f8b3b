import type { CSSProperties } from 'react';
import { isRecord } from '../protocol/values';
import { isFilledText } from './presetChecks';

export type AppearanceMotion = 'full' | 'reduced';

export interface StyledLayer {
  readonly key: string;
  readonly style: CSSProperties;
}

/** What a look that is worked out answers: a box, and the layers in it from back to front. */
export interface StyledModel {
  readonly style?: CSSProperties;
  readonly layers?: readonly StyledLayer[];
}

const motionProperties = [
  'animation',
  'animationDelay',
  'animationDirection',
  'animationDuration',
  'animationFillMode',
  'animationIterationCount',
  'animationName',
  'animationPlayState',
  'animationTimingFunction',
  'scrollBehavior',
  'transition',
  'transitionDelay',
  'transitionDuration',
  'transitionProperty',
  'transitionTimingFunction',
  'willChange',
] as const satisfies (keyof CSSProperties)[];

/** The style of something that is only looked at, and stands still for who wishes so. */
export function finalizeAppearanceStyle(style: CSSProperties, motion: AppearanceMotion): CSSProperties {
  const final: CSSProperties = { ...style, pointerEvents: 'none', userSelect: 'none' };
  if (motion === 'reduced') {
    for (const property of motionProperties) delete final[property];
  }
  return Object.freeze(final);
}

export function finalizeLayers(layers: readonly StyledLayer[], motion: AppearanceMotion): readonly StyledLayer[] {
  return Object.freeze(
    layers.map(({ key, style }) => Object.freeze({ key, style: finalizeAppearanceStyle(style, motion) })),
  );
}

/** What a renderer answers, or null when it fails or its answer can't be drawn. */
export function renderModel<Input, Model>(
  renderer: (input: Input) => unknown,
  input: Input,
  isValid: (model: unknown) => model is Model,
): Model | null {
  try {
    const model = renderer(input);
    return isValid(model) ? model : null;
  } catch {
    return null;
  }
}

export function isValidStyledModel(model: unknown): model is StyledModel {
  if (!isRecord(model) || !isOptionalStyle(model.style)) return false;
  return model.layers === undefined || isLayerList(model.layers);
}

export function isOptionalStyle(style: unknown): boolean {
  return style === undefined || isRecord(style);
}

/** Each layer has a key of its own. */
export function isLayerList(layers: unknown): layers is StyledLayer[] {
  if (!Array.isArray(layers) || !layers.every(isLayer)) return false;
  return new Set(layers.map(({ key }) => key)).size === layers.length;
}

function isLayer(layer: unknown): layer is StyledLayer {
  return isRecord(layer) && isFilledText(layer.key) && isRecord(layer.style);
}
