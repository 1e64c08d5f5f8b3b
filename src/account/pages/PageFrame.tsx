import { useEffectEvent, useLayoutEffect, useRef, type ComponentProps, type RefObject } from 'react';
import { LoadingOverlay } from '../../ui/LoadingOverlay';
import { useWindowContext } from '../../ui/WindowContext';
import { framedPageSandbox } from '../framedPageSandbox';
import styles from './PageFrame.module.css';

interface PageFrameProps extends Pick<ComponentProps<'iframe'>, 'title' | 'allow' | 'referrerPolicy' | 'onLoad'> {
  /** Of a web page: see `toWebAddress`. */
  address: string;
  /** Covers the page until it is ready. */
  coverLabel?: string | false;
  /** Whether what comes from there counts. */
  accepts: (origin: string) => boolean;
  onMessage: (data: unknown) => void;
  frame?: RefObject<HTMLIFrameElement | null>;
}

/** One of the operator's pages. Only itself is heard, and only while it is where it should be. */
export function PageFrame({ address, coverLabel, accepts, onMessage, frame, ...rest }: PageFrameProps) {
  const { window } = useWindowContext();
  const ownFrame = useRef<HTMLIFrameElement>(null);
  const element = frame ?? ownFrame;
  const receive = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    if (source && source === element.current?.contentWindow && accepts(origin)) onMessage(data);
  });
  // Together with the frame: its page may speak before a busy client has come to anything later.
  useLayoutEffect(() => {
    const listen = (event: MessageEvent): void => receive(event);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, [window]);
  return (
    <div className={styles.page}>
      <iframe {...rest} ref={element} src={address} sandbox={framedPageSandbox} className={styles.frame} />
      {coverLabel && <LoadingOverlay label={coverLabel} />}
    </div>
  );
}
