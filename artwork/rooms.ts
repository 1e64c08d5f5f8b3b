// Paints the rooms in which tables stand by themselves: node scripts/run.mjs artwork/rooms.ts
import { toWebp } from './lib/raster';
import { drawRoom, roomViews } from './lib/room';
import { reportPictures, writePicture } from './lib/svg';
import { clubRoom, finalStage, tournamentHall } from './pictures/cardRooms';

const QUALITY = 76;

reportPictures(
  roomViews.flatMap((view) =>
    [clubRoom, tournamentHall, finalStage].map((room) =>
      writePicture(`table/${view.name}${room.name}-background.webp`, toWebp(drawRoom(room, view), view.width, QUALITY)),
    ),
  ),
);
