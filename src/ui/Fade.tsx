import type { ComponentProps } from 'react';
import { classNames } from './classNames';
import styles from './Fade.module.css';

/** A box whose content fades in when it appears. With a `key` of the screen's name it does so for every screen. */
export function Fade({ className, ...rest }: ComponentProps<'div'>) {
  return <div {...rest} className={classNames(styles.fade, className)} />;
}
