/*
 * Assembles the synthwave preset from two layouts. Each layout becomes a set of styles, and a
 * layer takes the desktop and the mobile style of the same part. The stylesheet imported here
 * holds the keyframes that the animations name, so the names must change in both places together.
 */
import { toCompositeBackgroundPreset, type BackgroundLayerDeclaration } from '../buildBackgroundPreset';
import { quietCenterLayer } from '../quietCenterLayer';
import { buildSynthwaveLayerStyles, percentOf } from './buildSynthwaveLayerStyles';
import './synthwaveKlassik.css';
import { synthwaveDesktopLayout, synthwaveMobileLayout, type SynthwaveLayout } from './synthwaveLayouts';

/**
 * Both sets must stand above the preset, whose calls of layer read them while the module loads.
 */
const desktop = buildSynthwaveLayerStyles(synthwaveDesktopLayout);
const mobile = buildSynthwaveLayerStyles(synthwaveMobileLayout);

/** An evening by the sea of light: all but the skyline and the palms is drawn by styles, and moves without a script. */
export const synthwaveKlassikBackground = toCompositeBackgroundPreset({
  name: 'synthwave-klassik',
  displayName: 'Synthwave Klassik',
  swatch: 'linear-gradient(90deg, #25143e, #c95699 58%, #63c6d5)',
  artwork: { desktop: skyline(synthwaveDesktopLayout), mobile: skyline(synthwaveMobileLayout) },
  style: desktop.root,
  mobileStyle: mobile.root,
  fallbackStyle: {
    background: 'linear-gradient(180deg, #06143f, #7a2792 22%, #f0569b 40%, #071b3d 41%, #04122b)',
  },
  backdropLayers: [
    layer('sky', 'sky'),
    layer('sky-haze-a', 'skyHazeA', 'haze 26s ease-in-out infinite'),
    layer('sky-haze-b', 'skyHazeB', 'haze 26s ease-in-out -13s infinite'),
    layer('stars-a', 'starsA', 'stars 5.6s ease-in-out infinite'),
    layer('stars-b', 'starsB', 'stars 7.9s ease-in-out -2.7s infinite'),
    layer('stars-c', 'starsC', 'stars 10.3s ease-in-out -6.1s infinite'),
    layer('meteor-a', 'meteorA', 'meteor-a 26s linear -9s infinite'),
    layer('meteor-b', 'meteorB', 'meteor-b 37s linear -30s infinite'),
    layer('sun-disc', 'sunDisc'),
    layer('sun-glow', 'sunGlow', 'sun-glow 6.5s ease-in-out infinite'),
    layer('sun-halo', 'sunHalo', 'halo 7s ease-in-out infinite'),
    layer('floor', 'floor'),
    {
      ...layer('grid', 'grid'),
      animation: synthwaveDesktopLayout.gridAnimation,
      mobileAnimation: synthwaveMobileLayout.gridAnimation,
    },
    layer('floor-glow', 'floorGlow'),
  ],
  overlayLayers: [layer('palms', 'palms', 'palms 9s ease-in-out infinite'), quietCenterLayer],
});

/**
 * The prefix goes before the first word only, so the text can name just one animation: 'stars
 * 5.6s' turns into 'game-room-background-synthwave-stars 5.6s'. A negative delay starts partway
 * through: -13s of 26s sets the second haze half a round apart from the first.
 */
function layer(name: string, part: keyof typeof desktop, animation?: string): BackgroundLayerDeclaration {
  return {
    key: `synthwave-${name}`,
    style: desktop[part],
    mobileStyle: mobile[part],
    ...(animation && { animation: `game-room-background-synthwave-${animation}` }),
  };
}

/** Its horizon lies on that of the layers. */
function skyline({ viewport, horizonRow, height }: SynthwaveLayout) {
  // A percentage lays that point of the picture on the same point of the room. However much is
  // cropped, row 297 of 730 stays at 40.68%, the figure percentOf also gives the layers.
  return {
    src: `./images/game-room-background/synthwave-klassik-skyline-${viewport}.webp`,
    position: `50% ${percentOf(horizonRow, height)}%`,
  };
}
