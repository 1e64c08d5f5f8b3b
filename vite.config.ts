import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

export default defineConfig({
  // Relative addresses: the same build runs under any path and in the desktop shell.
  base: './',
  plugins: [react()],
  build: {
    target: 'es2022',
    assetsInlineLimit: 2048,
    rolldownOptions: { input: { main: 'index.html' } },
  },
  css: { modules: { generateScopedName: '[name]_[local]_[hash:base64:4]' } },
});
