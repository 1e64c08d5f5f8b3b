import { createRoot } from 'react-dom/client';
import '../styles';
import { Gallery } from './Gallery';

createRoot(document.getElementById('root')!).render(<Gallery />);
