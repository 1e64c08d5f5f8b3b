export { noopRoomActions as noopReplayRoomActions } from '../table/view/noopRoomActions';
