import { Registry } from '@/base/registry'
import { speakPhoneLanguage } from '@/config/speakPhoneLanguage'
import { background } from './module'

// From here on the page only acts on the shell's commands.
new Registry(background).get('syncUsecaseService')
void speakPhoneLanguage(window)
