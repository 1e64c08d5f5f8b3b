export { noopRoomActions as testBenchNoopRoomActions } from '../../../table/view/noopRoomActions';
