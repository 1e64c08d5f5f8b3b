import styles from './GamingMarks.module.css';

const marks = [
  { name: 'begambleaware', text: 'Be aware when you play' },
  { name: 'gamban', text: 'Block gambling' },
  { name: 'gamcare', text: 'Help and advice' },
  { name: 'protect-integrity', text: 'Protect integrity' },
  { name: 'take-five', text: 'Take 5 to stay in the game' },
];

/** Who the house is, and how one keeps the game a game. */
export function GamingMarks() {
  return (
    <footer className={styles.strip} lang="en">
      <span className={styles.house}>
        <img src="images/logo-mark.svg" alt="Velmora Poker Icon" width={44} height={44} draggable={false} />
        <img src="images/logo.svg" alt="Velmora Logo" width={104} height={15} draggable={false} />
      </span>
      <span className={styles.licence}>
        Gameplay Licensed by
        <img src="images/lobby/footer/license.svg" alt="License" width={24} height={24} draggable={false} />
      </span>
      {marks.map(({ name, text }) => (
        <span key={name} className={styles.mark}>
          <img src={`images/lobby/footer/${name}.svg`} alt="" width={22} height={22} draggable={false} />
          {text}
        </span>
      ))}
    </footer>
  );
}
