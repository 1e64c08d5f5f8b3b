/*
 * Starts one of two screens in the root element and clears its busy mark without waiting for
 * either.
 */
import './ui/styles';
import { isBesideClient } from './shell/cashierReturn/besideClient';
import { showCashierReturn } from './shell/cashierReturn/showCashierReturn';
import { startPage } from './shell/startPage';

const root = document.getElementById('root')!;
void (isBesideClient(window) ? showCashierReturn(root) : startPage(root));
root.removeAttribute('aria-busy');
