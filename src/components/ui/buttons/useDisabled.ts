/** The props that disable a control. See the web version. */
export const useDisabled = (isDisabled: boolean) => ({ disabled: isDisabled });
