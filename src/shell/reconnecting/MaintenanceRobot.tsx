import { useTexts } from '../../i18n';
import styles from './MaintenanceRobot.module.css';

const SPADE =
  'M12 2C8 8 3 10 3 15a4.5 4.5 0 0 0 7.6 3.2C10.3 20 9.6 21.2 8.5 22h7c-1.1-.8-1.8-2-2.1-3.8A4.5 4.5 0 0 0 21 15c0-5-5-7-9-13Z';
const HEART = 'M12 21C5 15 2 12 2 8a5 5 0 0 1 10-1 5 5 0 0 1 10 1c0 4-3 7-10 13Z';
const DIAMOND = 'M12 1.500l7.5 10.5-7.5 10.5-7.5-10.500Z';

const BLACK = '#20232e';
const RED = '#e5134d';

/** Holds up an ace and listens for the server. */
export function MaintenanceRobot() {
  const t = useTexts('Login');
  return (
    <svg className={styles.robot} viewBox="0 0 400 424" role="img" aria-label={t('Login:reconnecting.robot')}>
      <defs>
        <linearGradient id="robot-shell" x1=".1" x2=".8" y2="1">
          <stop stopColor="#7d8296" />
          <stop offset=".35" stopColor="#4a4e61" />
          <stop offset="1" stopColor="#262937" />
        </linearGradient>
        <linearGradient id="robot-glass" x2=".3" y2="1">
          <stop stopColor="#2a2c3a" />
          <stop offset="1" stopColor="#0c0d13" />
        </linearGradient>
        <radialGradient id="robot-glow">
          <stop stopColor="#ff3f68" stopOpacity=".8" />
          <stop offset="1" stopColor="#ff3f68" stopOpacity="0" />
        </radialGradient>
        <radialGradient id="robot-floor">
          <stop stopOpacity=".55" />
          <stop offset="1" stopOpacity="0" />
        </radialGradient>
      </defs>
      <ellipse cx="200" cy="392" rx="180" ry="22" fill="url(#robot-floor)" />
      <g className={styles.body}>
        <Arm path="M138 262Q92 290 104 336" />
        <circle cx="104" cy="338" r="14" fill="#5b6075" />
        <Torso />
        <Head />
        <Arm path="M262 262Q318 270 316 214" />
        <Card x={318} y={150} turn={10} color={BLACK} suit={SPADE} />
        <circle cx="314" cy="200" r="15" fill="#5b6075" />
        <circle cx="309" cy="195" r="4" fill="#9ba0b5" />
      </g>
      <Card x={162} y={384} turn={-24} color={RED} suit={HEART} isLying />
      <Card x={240} y={386} turn={22} color={RED} suit={DIAMOND} isLying />
      <Card x={200} y={392} turn={-3} color={BLACK} suit={SPADE} isLying />
    </svg>
  );
}

function Head() {
  return (
    <g>
      <path className={styles.innerArc} d="M184 30a20 20 0 0 1 32 0" />
      <path className={styles.outerArc} d="M172 20a35 35 0 0 1 56 0" />
      <path stroke="#3a3d4d" strokeWidth="5" d="M200 80V50" />
      <g className={styles.light}>
        <circle cx="200" cy="46" r="20" fill="url(#robot-glow)" />
        <circle cx="200" cy="46" r="8" fill="#ff5c80" />
      </g>
      <g fill="#3a3d4d">
        <rect x="117" y="110" width="22" height="42" rx="9" />
        <rect x="261" y="110" width="22" height="42" rx="9" />
      </g>
      <rect x="129" y="70" width="142" height="116" rx="48" fill="url(#robot-shell)" />
      <rect x="143" y="93" width="114" height="74" rx="34" fill="url(#robot-glass)" />
      <g className={styles.eyes} fill="#ff4f76">
        <rect x="169" y="112" width="16" height="28" rx="8" />
        <rect x="215" y="112" width="16" height="28" rx="8" />
      </g>
      <path fill="#fff" fillOpacity=".08" d="M156 104Q170 96 210 96L182 164Q148 160 146 132Q146 110 156 104Z" />
    </g>
  );
}

function Torso() {
  return (
    <g>
      <rect x="180" y="180" width="40" height="28" rx="7" fill="#3a3d4d" />
      <path
        fill="url(#robot-shell)"
        d="M134 250C132 212 156 200 200 200S268 212 266 250L258 346Q255 372 230 372H170Q145 372 142 346Z"
      />
      <circle cx="200" cy="276" r="34" fill="#262937" />
      <circle cx="200" cy="276" r="28" fill="#0d0e14" />
      <g className={styles.core}>
        <circle cx="200" cy="276" r="42" fill="url(#robot-glow)" />
        <g transform="translate(185 260) scale(.3)">
          <path fill="#ff4f76" d="M2 16H27L50 70L73 16H98L61 98H39Z" />
          <path fill="#fff" d="M50 4L63 24L50 48L37 24Z" />
        </g>
      </g>
    </g>
  );
}

function Arm({ path }: { path: string }) {
  return (
    <g fill="none" strokeLinecap="round">
      <path stroke="#262937" strokeWidth="26" d={path} />
      <path stroke="#4a4e61" strokeWidth="19" d={path} />
    </g>
  );
}

interface CardProps {
  x: number;
  y: number;
  turn: number;
  color: string;
  suit: string;
  isLying?: boolean;
}

function Card({ x, y, turn, color, suit, isLying = false }: CardProps) {
  const tilt = isLying ? 'scale(1 .42)' : '';
  return (
    <g transform={`translate(${x} ${y}) ${tilt} rotate(${turn})`}>
      <rect x="-27" y="-36" width="58" height="80" rx="7" fillOpacity=".35" />
      <rect x="-29" y="-40" width="58" height="80" rx="7" fill="#fffdfb" />
      <path stroke={color} strokeWidth="3" fill="none" d="M-23-20L-17.5-34L-12-20M-21-25H-14" />
      <path fill={color} transform="translate(-17 -13) scale(1.45)" d={suit} />
    </g>
  );
}
