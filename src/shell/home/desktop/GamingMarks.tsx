/*
 * Draws the strip at the foot of the desktop home page: the logos, the licence and a row of marks
 * about responsible play. It holds no state, and everything but the words is fixed.
 */
import { useTexts } from '../../../i18n';
import styles from './GamingMarks.module.css';

/**
 * Each name serves twice, as the picture's file name and as the end of its text key: "gamcare"
 * leads to gamcare.svg and marks.gamcare. A new entry needs both.
 */
const marks = ['begambleaware', 'gamban', 'gamcare', 'protect-integrity', 'take-five'];

/** Who the house is, and how one keeps the game a game. */
export function GamingMarks() {
  const t = useTexts('common', 'DesktopHomeLobby');
  return (
    <footer className={styles.strip}>
      <span className={styles.house}>
        <img src="images/logo-mark.svg" alt={t('pictures.icon')} width={44} height={44} draggable={false} />
        <img src="images/logo.svg" alt={t('pictures.logo')} width={104} height={15} draggable={false} />
      </span>
      <span className={styles.licence}>
        {t('DesktopHomeLobby:marks.licence')}
        <img
          src="images/lobby/footer/license.svg"
          alt={t('DesktopHomeLobby:marks.licenceIcon')}
          width={24}
          height={24}
          draggable={false}
        />
      </span>
      {marks.map((name) => (
        <span key={name} className={styles.mark}>
          <img src={`images/lobby/footer/${name}.svg`} alt="" width={22} height={22} draggable={false} />
          {t(`DesktopHomeLobby:marks.${name}`)}
        </span>
      ))}
    </footer>
  );
}
