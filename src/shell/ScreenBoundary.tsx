import RotateCw from 'lucide-react/icons/rotate-cw';
import { Component, type ReactNode } from 'react';
import { t } from '../i18n';
import { Button } from '../ui/Button';
import styles from './FullPage.module.css';

interface ScreenBoundaryProps {
  /** Stands in the failed screen's place; absent: a message and a way to start again. */
  fallback?: ReactNode;
  children: ReactNode;
}

/** A screen that can't be fetched or drawn leaves the rest of the client standing. */
export class ScreenBoundary extends Component<ScreenBoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError(): { hasFailed: boolean } {
    return { hasFailed: true };
  }

  override render(): ReactNode {
    const { children, fallback } = this.props;
    if (!this.state.hasFailed) return children;
    if (fallback !== undefined) return fallback;
    return (
      <div className={styles.page} role="alert">
        <h1 className={styles.title}>{t('errors.genericError')}</h1>
        <Button icon={<RotateCw aria-hidden />} onClick={() => location.reload()}>
          {t('errors.tryAgain')}
        </Button>
      </div>
    );
  }
}
