import { createContext, useContext, type ReactNode } from 'react';

interface PaymentContextValue {
  isDailyGemsClaimable: boolean;
  isDailyCheckInClaimable: boolean;
  refreshUserState(): Promise<void>;
}

const PaymentContext = createContext<PaymentContextValue | null>(null);

export function PaymentProvider({ children }: { children: ReactNode }) {
  return (
    <PaymentContext.Provider
      value={{
        isDailyGemsClaimable: false,
        isDailyCheckInClaimable: false,
        refreshUserState: async () => {},
      }}
    >
      {children}
    </PaymentContext.Provider>
  );
}

export function usePayment(): PaymentContextValue {
  const context = useContext(PaymentContext);
  if (!context) throw new Error('usePayment must be used within a PaymentProvider');
  return context;
}
