export { noopRoomActions as noopReplayRoomActions } from '../table/model/noopRoomActions';
