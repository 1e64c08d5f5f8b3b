import { Avatar } from '../Avatar';
import { Progress } from '../Progress';
import { Skeleton } from '../Skeleton';
import { Spinner } from '../Spinner';
import { StatusBox } from '../StatusBox';
import { Row, Section } from './Sample';
import styles from './Gallery.module.css';

const players = ['north', 'East', 'south_paw', 'Ирина', '林'];

export function StatusSamples() {
  return (
    <Section title="Status">
      <Row>
        <Spinner size={32} label="Loading" />
        <Spinner size={20} />
        {players.map((name) => (
          <Avatar key={name} name={name} />
        ))}
        <Avatar name="Picture" src="images/favicon.svg" size={40} />
        <Avatar name="missing" src="images/none.png" size={40} />
      </Row>
      <Row>
        <StatusBox>Checking your cash sessions…</StatusBox>
        <StatusBox severity="warning">This stake is currently unavailable.</StatusBox>
        <StatusBox severity="error">The seat has been taken.</StatusBox>
      </Row>
      <div className={styles.halves}>
        <Row stack>
          <Progress label="Loading the table" value={0.64} />
          <Progress label="Looking for a seat" value={null} />
        </Row>
        <Row>
          <Skeleton round width={40} height={40} />
          <div className={styles.lines}>
            <Skeleton width="60%" />
            <Skeleton width="85%" />
          </div>
        </Row>
      </div>
    </Section>
  );
}
