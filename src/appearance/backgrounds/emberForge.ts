/*
 * Builds the forge out of CSS gradients alone. Heat, flames and embers are layers listed from back
 * to front, with the quiet centre laid over them. Their animations last 4.9, 2.85 and 4.2 seconds,
 * so they don't pulse in step, and the negative delays start them partway through. The opacity and
 * transform in each of these styles are also what shows at rest, since the animation is left out
 * when motion is reduced.
 */
import { toCssBackgroundPreset } from './buildBackgroundPreset';
import './emberForge.css';
import { quietCenterLayer } from './quietCenterLayer';

/** A forge below the screen's edge: its glow, four flames and the sparks that they throw. */
export const emberForgeBackground = toCssBackgroundPreset({
  name: 'ember-forge',
  displayName: 'Ember Forge',
  swatch: 'linear-gradient(90deg, #09090b, #8e1e13 52%, #f08a25)',
  style: { background: 'linear-gradient(180deg, #09090c, #2b1210 76%, #09090c)' },
  fallbackStyle: { background: 'linear-gradient(180deg, #09090c, #251110 70%, #0b090a)' },
  layers: [
    {
      key: 'forge-heat',
      style: {
        opacity: 0.58,
        transform: 'scale(1.01)',
        mixBlendMode: 'screen',
        background: [
          glow('38% 45%', '4% 82%'),
          glow('38% 46%', '96% 78%'),
          'radial-gradient(ellipse at center, transparent 48%, rgb(150 28 12 / 0.5) 100%)',
        ].join(', '),
      },
      animation: 'game-room-background-ember-heat 4.9s ease-in-out -1.8s infinite',
    },
    {
      key: 'forge-flames',
      style: {
        opacity: 0.64,
        transform: 'translateY(1%) scaleY(0.98)',
        background: [
          flame('5% 22%', '13%'),
          flame('4% 20%', '32%'),
          flame('5% 25%', '69%'),
          flame('4% 21%', '88%'),
        ].join(', '),
      },
      animation: 'game-room-background-ember-flames 2.85s ease-in-out -0.9s infinite',
    },
    {
      key: 'forge-embers',
      style: {
        opacity: 0.56,
        transform: 'translateY(2%) scale(0.9)',
        background: [
          spark('10% 72%', 2),
          spark('20% 42%', 1.5),
          spark('37% 88%', 2),
          spark('68% 82%', 1.5),
          spark('81% 47%', 2),
          spark('93% 75%', 2.5),
        ].join(', '),
      },
      animation: 'game-room-background-ember-sparks 4.2s ease-out -2.4s infinite',
    },
    quietCenterLayer,
  ],
});

/**
 * `size` holds the two radii as shares of the layer's width and height, `place` the centre.
 */
function glow(size: string, place: string): string {
  return `radial-gradient(ellipse ${size} at ${place}, rgb(255 106 26 / 0.62), rgb(190 38 12 / 0.34) 46%, transparent)`;
}

function flame(size: string, x: string): string {
  const colors = 'rgb(255 236 170 / 0.92), rgb(255 146 38 / 0.78) 30%, rgb(206 44 14 / 0.42) 64%, transparent';
  // The centre sits on the bottom edge, so only the upper half shows: '5% 22%' rises 22% of the
  // layer's height.
  return `radial-gradient(ellipse ${size} at ${x} 100%, ${colors})`;
}

function spark(place: string, radius: number): string {
  // A circle's radius can't be a percentage, hence pixels. A `radius` of 2 is orange at 2px and
  // gone at 4px.
  return `radial-gradient(circle ${radius * 2}px at ${place}, #ffd98a, rgb(255 132 38 / 0.7) ${radius}px, transparent)`;
}
