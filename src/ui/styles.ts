// The styles that every page of the client starts with. Of the typeface the browser fetches only the alphabets shown.
import '@fontsource-variable/inter/wght.css';
import './tokens.css';
import './reset.css';
