/**
 * The name "VELMORA", drawn as strokes 9 wide. Its letters are cut flat by the edges of the box,
 * so draw it in an <svg> element with this view box.
 */
export const wordmark = {
  viewBox: '0 0 822 100',
  strokeWidth: 9,
  strokes:
    'M2-8L42 104L82-8' +
    'M194 4.5H132.5V95.5H194M132.5 49H186' +
    'M242.5 0V95.5H300' +
    'M348.5 104V8L394 68L439.5 8V104' +
    'M534 4.5A45.5 45.5 0 1 1 533.9 4.5Z' +
    'M632.5 104V4.5H668A25 25 0 0 1 668 54.5H632.5M664 54.5L700 106' +
    'M740 108L780-4L820 108',
};
