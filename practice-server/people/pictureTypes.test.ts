/*
 * Sends small base64 pictures through findPictureType and then through the countPixels of the type
 * it found, so recognising a file by its first bytes and reading its size are checked together.
 */
import { expect, test } from 'vitest';
import { findPictureType } from './pictureTypes';

/** Each is three points wide and two high. */
const pictures = {
  jpg:
    '/9j/4AAQSkZJRgABAQAAAQABAAD/2wBDABALDA4MChAODQ4SERATGCgaGBYWGDEjJR0oOjM9PDkzODdASFxOQERXRTc4UG1RV19iZ2hnPk1xeXBk' +
    'eFxlZ2P/wgARCAACAAMDASIAAhEBAxEB',
  gif: 'R0lGODlhAwACAPAAAP8AAAAAACH5BAAAAAAALAAAAAADAAIAAAIChF8AOw==',
  png: 'iVBORw0KGgoAAAANSUhEUgAAAAMAAAACCAMAAACqqpYoAAAAA1BMVEX/AAAZ4gk3AAAAC0lEQVQI12NggAAAAAgAAS8g3TEAAAAASUVORK5CYII=',
  bmp: 'Qk1OAAAAAAAAADYAAAAoAAAAAwAAAAIAAAABABgAAAAAABgAAAAAAAAAAAAAAAAAAAAAAAAAAAD/AAD/AAD/AAAAAAD/AAD/AAD/AAAA',
};

test.each(Object.entries(pictures))('a %s is known by its content, and so is its size', (extension, base64) => {
  const content = Buffer.from(base64, 'base64');
  const type = findPictureType(content);
  expect(type?.extension).toBe(extension);
  // Three times two. An unrecognised picture gives undefined here instead of throwing, and so
  // fails as well.
  expect(type?.countPixels(content)).toBe(6);
});
