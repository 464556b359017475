import { registerRootComponent } from 'expo';
import { configure } from 'mobx';
import { loadFonts } from '~/components/ui/artwork/fonts';
import { KitPreview } from './KitPreview';

configure({ enforceActions: 'never' });
void loadFonts();
registerRootComponent(KitPreview);
