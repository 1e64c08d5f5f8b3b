import type { BackgroundRenderPlan } from './planBackground';

export interface BackgroundImage {
  readonly src: string;
  readonly fit: 'cover' | 'contain' | 'fill';
  readonly position: string;
  /** It stands in for a picture or a scene that can't be shown. */
  readonly fallback?: 'native';
}

/** "color": nothing but the ground is left; "backdrop": the layers without their picture. */
export type BackgroundImageFallback = 'native' | 'color' | 'backdrop';

export interface BackgroundViewDescriptor {
  /** Two of one identity look the same. */
  readonly identity: string;
  readonly plan: BackgroundRenderPlan;
  readonly image: BackgroundImage | null;
  readonly imageFallback: BackgroundImageFallback | null;
  readonly sceneFailed: boolean;
}

/** What can be shown of a background, given what could not be loaded or drawn so far. */
export function planBackgroundImageFallback(
  plan: BackgroundRenderPlan,
  failedSources: ReadonlySet<string>,
  failedScenes: ReadonlySet<string>,
): BackgroundViewDescriptor {
  const sceneFailed = plan.kind === 'canvas' && failedScenes.has(plan.sceneId);
  const picture = choosePicture(plan, failedSources, sceneFailed);
  return { ...picture, plan, sceneFailed, identity: identify(plan, picture, sceneFailed) };
}

type Picture = Pick<BackgroundViewDescriptor, 'image' | 'imageFallback'>;

function choosePicture(plan: BackgroundRenderPlan, failedSources: ReadonlySet<string>, sceneFailed: boolean): Picture {
  if (plan.kind === 'css' || (plan.kind === 'canvas' && !sceneFailed)) return { image: null, imageFallback: null };
  if (plan.kind !== 'canvas' && !failedSources.has(plan.src)) {
    const { src, fit, position } = plan;
    return { image: { src, fit, position }, imageFallback: null };
  }
  if (plan.kind === 'composite') return { image: null, imageFallback: 'backdrop' };
  if (plan.kind === 'native' || failedSources.has(plan.nativeFallbackSrc)) {
    return { image: null, imageFallback: 'color' };
  }
  return {
    image: { src: plan.nativeFallbackSrc, fit: 'cover', position: 'center', fallback: 'native' },
    imageFallback: 'native',
  };
}

function identify(plan: BackgroundRenderPlan, { image, imageFallback }: Picture, sceneFailed: boolean): string {
  const { presetName, kind } = plan;
  if (kind === 'canvas' && !sceneFailed) return [presetName, 'scene', plan.sceneId, plan.viewport].join(':');
  if (image) {
    return [presetName, 'image', image.src, image.fit, image.position, image.fallback ?? 'direct'].join(':');
  }
  return [presetName, kind, presetName, imageFallback ?? 'direct'].join(':');
}

/** A composite moves with its layers, which can't be in two places. */
export function canCrossfadeBackground({ image, plan }: BackgroundViewDescriptor): boolean {
  return image !== null && plan.kind !== 'composite';
}
