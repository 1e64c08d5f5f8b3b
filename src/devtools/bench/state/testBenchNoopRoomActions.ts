export { noopRoomActions as testBenchNoopRoomActions } from '../../../table/model/noopRoomActions';
