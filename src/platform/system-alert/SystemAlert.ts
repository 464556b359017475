export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface SystemAlert {
  title: string;
  message?: string;
  /** If empty, a single dismiss button is shown. */
  buttons: AlertButton[];
}
