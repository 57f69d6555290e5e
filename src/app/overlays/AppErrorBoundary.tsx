/*
 * Renders its children until one throws, then CrashScreen in their place. React first calls
 * getDerivedStateFromError, which switches the view, and then componentDidCatch, which logs and
 * reports. The restart clears the error and marks the second try, which descendants read through
 * the context.
 */
import { Component, createContext, useContext, type ErrorInfo, type ReactNode } from 'react';

import { reportSuppressedError, stripQueryStrings } from '@/core/diagnostics';
import { logger } from '@/core/logger';

import { CrashScreen } from './CrashScreen';

const IsSecondTry = createContext(false);

/** True below a boundary that has mounted everything anew after a crash. */
export const useIsSecondTry = () => useContext(IsSecondTry);

interface State {
  hasError: boolean;
  isSecondTry: boolean;
}

/** Shows a way back when a screen breaks. Trying again mounts everything anew. */
export class AppErrorBoundary extends Component<{ children: ReactNode }, State> {
  override state = { hasError: false, isSecondTry: false };

  static getDerivedStateFromError() {
    // Merged into the state, so isSecondTry survives another crash.
    return { hasError: true };
  }

  override componentDidCatch({ name, message, stack }: Error, { componentStack }: ErrorInfo) {
    logger.error('App error boundary caught error:', stripQueryStrings(`${name}: ${message}`), {
      componentStack,
    });
    // An error thrown without a message is reported as 'Unknown error'.
    reportSuppressedError(message || 'Unknown error', {
      source: 'app_error_boundary',
      name,
      stack,
      component_stack: componentStack,
    });
  }

  /**
   * The children were unmounted by the crash, so clearing hasError mounts them with fresh state.
   */
  private readonly handleRestart = () => this.setState({ hasError: false, isSecondTry: true });

  override render() {
    return this.state.hasError ? (
      <CrashScreen onRestart={this.handleRestart} />
    ) : (
      <IsSecondTry.Provider value={this.state.isSecondTry}>
        {this.props.children}
      </IsSecondTry.Provider>
    );
  }
}
