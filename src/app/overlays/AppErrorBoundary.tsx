import { Component, type ErrorInfo, type ReactNode } from 'react';

import { reportSuppressedError, stripQueryStrings } from '@/core/diagnostics';
import { logger } from '@/core/logger';

import { CrashScreen } from './CrashScreen';

/** Shows a way back when a screen breaks. Trying again mounts everything anew. */
export class AppErrorBoundary extends Component<{ children: ReactNode }, { hasError: boolean }> {
  override state = { hasError: false };

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  override componentDidCatch({ name, message, stack }: Error, { componentStack }: ErrorInfo) {
    logger.error('App error boundary caught error:', stripQueryStrings(`${name}: ${message}`), {
      componentStack,
    });
    reportSuppressedError(message || 'Unknown error', {
      source: 'app_error_boundary',
      name,
      stack,
      component_stack: componentStack,
    });
  }

  private readonly handleRestart = () => this.setState({ hasError: false });

  override render() {
    return this.state.hasError ? (
      <CrashScreen onRestart={this.handleRestart} />
    ) : (
      this.props.children
    );
  }
}
