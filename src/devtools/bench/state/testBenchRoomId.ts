/** The table on the bench's own page. Those in windows of their own go by the window's id. */
export const testBenchRoomId = 'game-room-test-bench';
