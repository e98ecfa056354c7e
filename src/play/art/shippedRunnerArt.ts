import rivuZiziScene1 from '@assets/games/backgrounds/rivu-zizi-scene-1-lo.webp';
import rivuZiziScene2 from '@assets/games/backgrounds/rivu-zizi-scene-2-lo.webp';
import rivuZiziScene3 from '@assets/games/backgrounds/rivu-zizi-scene-3-lo.webp';
import rivuZiziScene4 from '@assets/games/backgrounds/rivu-zizi-scene-4-lo.webp';
import rivuZiziScene5 from '@assets/games/backgrounds/rivu-zizi-scene-5-lo.webp';
import rivuZiziScene6 from '@assets/games/backgrounds/rivu-zizi-scene-6-lo.webp';
import rivuZiziScene7 from '@assets/games/backgrounds/rivu-zizi-scene-7-lo.webp';
import rivuZiziScene8 from '@assets/games/backgrounds/rivu-zizi-scene-8-lo.webp';
import vavadiRoziScene1 from '@assets/games/backgrounds/vavadi-rozi-scene-1-lo.webp';
import vavadiRoziScene2 from '@assets/games/backgrounds/vavadi-rozi-scene-2-lo.webp';
import vavadiRoziScene3 from '@assets/games/backgrounds/vavadi-rozi-scene-3-lo.webp';
import vavadiRoziScene4 from '@assets/games/backgrounds/vavadi-rozi-scene-4-lo.webp';
import vavadiRoziScene5 from '@assets/games/backgrounds/vavadi-rozi-scene-5-lo.webp';
import vavadiRoziScene6 from '@assets/games/backgrounds/vavadi-rozi-scene-6-lo.webp';
import vavadiRoziScene7 from '@assets/games/backgrounds/vavadi-rozi-scene-7-lo.webp';
import vavadiRoziScene8 from '@assets/games/backgrounds/vavadi-rozi-scene-8-lo.webp';
import zevovaDuviScene1 from '@assets/games/backgrounds/zevova-duvi-scene-1-lo.webp';
import zevovaDuviScene2 from '@assets/games/backgrounds/zevova-duvi-scene-2-lo.webp';
import zevovaDuviScene3 from '@assets/games/backgrounds/zevova-duvi-scene-3-lo.webp';
import zevovaDuviScene4 from '@assets/games/backgrounds/zevova-duvi-scene-4-lo.webp';
import zevovaDuviScene5 from '@assets/games/backgrounds/zevova-duvi-scene-5-lo.webp';
import zevovaDuviScene6 from '@assets/games/backgrounds/zevova-duvi-scene-6-lo.webp';
import zevovaDuviScene7 from '@assets/games/backgrounds/zevova-duvi-scene-7-lo.webp';
import zevovaDuviScene8 from '@assets/games/backgrounds/zevova-duvi-scene-8-lo.webp';
import explorerFall1 from '@assets/games/characters/explorer-fall-1.webp';
import explorerFall2 from '@assets/games/characters/explorer-fall-2.webp';
import explorerFall3 from '@assets/games/characters/explorer-fall-3.webp';
import explorerFall4 from '@assets/games/characters/explorer-fall-4.webp';
import explorerFall5 from '@assets/games/characters/explorer-fall-5.webp';
import explorerFall6 from '@assets/games/characters/explorer-fall-6.webp';
import explorerHero from '@assets/games/characters/explorer-hero.webp';
import explorerJump1 from '@assets/games/characters/explorer-jump-1.webp';
import explorerJump2 from '@assets/games/characters/explorer-jump-2.webp';
import explorerJump3 from '@assets/games/characters/explorer-jump-3.webp';
import explorerJump4 from '@assets/games/characters/explorer-jump-4.webp';
import explorerJump5 from '@assets/games/characters/explorer-jump-5.webp';
import explorerJump6 from '@assets/games/characters/explorer-jump-6.webp';
import explorerRun19 from '@assets/games/characters/explorer-run-19.webp';
import explorerRun20 from '@assets/games/characters/explorer-run-20.webp';
import explorerRun21 from '@assets/games/characters/explorer-run-21.webp';
import explorerRun22 from '@assets/games/characters/explorer-run-22.webp';
import explorerRun23 from '@assets/games/characters/explorer-run-23.webp';
import explorerRun24 from '@assets/games/characters/explorer-run-24.webp';
import explorerRun25 from '@assets/games/characters/explorer-run-25.webp';
import explorerRun26 from '@assets/games/characters/explorer-run-26.webp';
import explorerRun27 from '@assets/games/characters/explorer-run-27.webp';
import explorerRun28 from '@assets/games/characters/explorer-run-28.webp';
import explorerSlide1 from '@assets/games/characters/explorer-slide-1.webp';
import explorerSlide2 from '@assets/games/characters/explorer-slide-2.webp';
import explorerSlide3 from '@assets/games/characters/explorer-slide-3.webp';
import explorerSlide4 from '@assets/games/characters/explorer-slide-4.webp';
import explorerSlide5 from '@assets/games/characters/explorer-slide-5.webp';
import explorerSlide6 from '@assets/games/characters/explorer-slide-6.webp';
import explorerStumble1 from '@assets/games/characters/explorer-stumble-1.webp';
import explorerStumble2 from '@assets/games/characters/explorer-stumble-2.webp';
import explorerStumble3 from '@assets/games/characters/explorer-stumble-3.webp';
import explorerStumble4 from '@assets/games/characters/explorer-stumble-4.webp';
import explorerStumble5 from '@assets/games/characters/explorer-stumble-5.webp';
import explorerStumble6 from '@assets/games/characters/explorer-stumble-6.webp';
import golemRun1 from '@assets/games/characters/golem-run-1.webp';
import golemRun2 from '@assets/games/characters/golem-run-2.webp';
import golemRun3 from '@assets/games/characters/golem-run-3.webp';
import golemRun4 from '@assets/games/characters/golem-run-4.webp';
import golemRun5 from '@assets/games/characters/golem-run-5.webp';
import golemRun6 from '@assets/games/characters/golem-run-6.webp';
import juniFall1 from '@assets/games/characters/juni-fall-1.webp';
import juniFall2 from '@assets/games/characters/juni-fall-2.webp';
import juniFall3 from '@assets/games/characters/juni-fall-3.webp';
import juniFall4 from '@assets/games/characters/juni-fall-4.webp';
import juniFall5 from '@assets/games/characters/juni-fall-5.webp';
import juniFall6 from '@assets/games/characters/juni-fall-6.webp';
import juniHero from '@assets/games/characters/juni-hero.webp';
import juniJump1 from '@assets/games/characters/juni-jump-1.webp';
import juniJump2 from '@assets/games/characters/juni-jump-2.webp';
import juniJump3 from '@assets/games/characters/juni-jump-3.webp';
import juniJump4 from '@assets/games/characters/juni-jump-4.webp';
import juniJump5 from '@assets/games/characters/juni-jump-5.webp';
import juniJump6 from '@assets/games/characters/juni-jump-6.webp';
import juniRun17 from '@assets/games/characters/juni-run-17.webp';
import juniRun18 from '@assets/games/characters/juni-run-18.webp';
import juniRun19 from '@assets/games/characters/juni-run-19.webp';
import juniRun20 from '@assets/games/characters/juni-run-20.webp';
import juniRun22 from '@assets/games/characters/juni-run-22.webp';
import juniRun23 from '@assets/games/characters/juni-run-23.webp';
import juniRun24 from '@assets/games/characters/juni-run-24.webp';
import juniRun25 from '@assets/games/characters/juni-run-25.webp';
import juniSlide1 from '@assets/games/characters/juni-slide-1.webp';
import juniSlide2 from '@assets/games/characters/juni-slide-2.webp';
import juniSlide3 from '@assets/games/characters/juni-slide-3.webp';
import juniSlide4 from '@assets/games/characters/juni-slide-4.webp';
import juniSlide5 from '@assets/games/characters/juni-slide-5.webp';
import juniSlide6 from '@assets/games/characters/juni-slide-6.webp';
import novaFall1 from '@assets/games/characters/nova-fall-1.webp';
import novaFall2 from '@assets/games/characters/nova-fall-2.webp';
import novaFall3 from '@assets/games/characters/nova-fall-3.webp';
import novaFall4 from '@assets/games/characters/nova-fall-4.webp';
import novaFall5 from '@assets/games/characters/nova-fall-5.webp';
import novaFall6 from '@assets/games/characters/nova-fall-6.webp';
import novaHero from '@assets/games/characters/nova-hero.webp';
import novaJump1 from '@assets/games/characters/nova-jump-1.webp';
import novaJump2 from '@assets/games/characters/nova-jump-2.webp';
import novaJump3 from '@assets/games/characters/nova-jump-3.webp';
import novaJump4 from '@assets/games/characters/nova-jump-4.webp';
import novaJump5 from '@assets/games/characters/nova-jump-5.webp';
import novaJump6 from '@assets/games/characters/nova-jump-6.webp';
import novaRun2 from '@assets/games/characters/nova-run-2.webp';
import novaRun3 from '@assets/games/characters/nova-run-3.webp';
import novaRun4 from '@assets/games/characters/nova-run-4.webp';
import novaRun5 from '@assets/games/characters/nova-run-5.webp';
import novaRun6 from '@assets/games/characters/nova-run-6.webp';
import novaRun7 from '@assets/games/characters/nova-run-7.webp';
import novaRun8 from '@assets/games/characters/nova-run-8.webp';
import novaRun9 from '@assets/games/characters/nova-run-9.webp';
import novaRun10 from '@assets/games/characters/nova-run-10.webp';
import novaRun11 from '@assets/games/characters/nova-run-11.webp';
import novaRun12 from '@assets/games/characters/nova-run-12.webp';
import novaRun13 from '@assets/games/characters/nova-run-13.webp';
import novaRun14 from '@assets/games/characters/nova-run-14.webp';
import novaRun15 from '@assets/games/characters/nova-run-15.webp';
import novaRun16 from '@assets/games/characters/nova-run-16.webp';
import novaSlide1 from '@assets/games/characters/nova-slide-1.webp';
import novaSlide2 from '@assets/games/characters/nova-slide-2.webp';
import novaSlide3 from '@assets/games/characters/nova-slide-3.webp';
import novaSlide4 from '@assets/games/characters/nova-slide-4.webp';
import novaSlide5 from '@assets/games/characters/nova-slide-5.webp';
import novaSlide6 from '@assets/games/characters/nova-slide-6.webp';

/** The runners' bundled poses and low-resolution scenes. The bundler only finds pictures whose paths are literals. */
export const SHIPPED_RUNNER_ART: Readonly<Record<string, number>> = {
  'backgrounds/rivu-zizi-scene-1-lo': rivuZiziScene1,
  'backgrounds/rivu-zizi-scene-2-lo': rivuZiziScene2,
  'backgrounds/rivu-zizi-scene-3-lo': rivuZiziScene3,
  'backgrounds/rivu-zizi-scene-4-lo': rivuZiziScene4,
  'backgrounds/rivu-zizi-scene-5-lo': rivuZiziScene5,
  'backgrounds/rivu-zizi-scene-6-lo': rivuZiziScene6,
  'backgrounds/rivu-zizi-scene-7-lo': rivuZiziScene7,
  'backgrounds/rivu-zizi-scene-8-lo': rivuZiziScene8,
  'backgrounds/vavadi-rozi-scene-1-lo': vavadiRoziScene1,
  'backgrounds/vavadi-rozi-scene-2-lo': vavadiRoziScene2,
  'backgrounds/vavadi-rozi-scene-3-lo': vavadiRoziScene3,
  'backgrounds/vavadi-rozi-scene-4-lo': vavadiRoziScene4,
  'backgrounds/vavadi-rozi-scene-5-lo': vavadiRoziScene5,
  'backgrounds/vavadi-rozi-scene-6-lo': vavadiRoziScene6,
  'backgrounds/vavadi-rozi-scene-7-lo': vavadiRoziScene7,
  'backgrounds/vavadi-rozi-scene-8-lo': vavadiRoziScene8,
  'backgrounds/zevova-duvi-scene-1-lo': zevovaDuviScene1,
  'backgrounds/zevova-duvi-scene-2-lo': zevovaDuviScene2,
  'backgrounds/zevova-duvi-scene-3-lo': zevovaDuviScene3,
  'backgrounds/zevova-duvi-scene-4-lo': zevovaDuviScene4,
  'backgrounds/zevova-duvi-scene-5-lo': zevovaDuviScene5,
  'backgrounds/zevova-duvi-scene-6-lo': zevovaDuviScene6,
  'backgrounds/zevova-duvi-scene-7-lo': zevovaDuviScene7,
  'backgrounds/zevova-duvi-scene-8-lo': zevovaDuviScene8,
  'characters/explorer-fall-1': explorerFall1,
  'characters/explorer-fall-2': explorerFall2,
  'characters/explorer-fall-3': explorerFall3,
  'characters/explorer-fall-4': explorerFall4,
  'characters/explorer-fall-5': explorerFall5,
  'characters/explorer-fall-6': explorerFall6,
  'characters/explorer-hero': explorerHero,
  'characters/explorer-jump-1': explorerJump1,
  'characters/explorer-jump-2': explorerJump2,
  'characters/explorer-jump-3': explorerJump3,
  'characters/explorer-jump-4': explorerJump4,
  'characters/explorer-jump-5': explorerJump5,
  'characters/explorer-jump-6': explorerJump6,
  'characters/explorer-run-19': explorerRun19,
  'characters/explorer-run-20': explorerRun20,
  'characters/explorer-run-21': explorerRun21,
  'characters/explorer-run-22': explorerRun22,
  'characters/explorer-run-23': explorerRun23,
  'characters/explorer-run-24': explorerRun24,
  'characters/explorer-run-25': explorerRun25,
  'characters/explorer-run-26': explorerRun26,
  'characters/explorer-run-27': explorerRun27,
  'characters/explorer-run-28': explorerRun28,
  'characters/explorer-slide-1': explorerSlide1,
  'characters/explorer-slide-2': explorerSlide2,
  'characters/explorer-slide-3': explorerSlide3,
  'characters/explorer-slide-4': explorerSlide4,
  'characters/explorer-slide-5': explorerSlide5,
  'characters/explorer-slide-6': explorerSlide6,
  'characters/explorer-stumble-1': explorerStumble1,
  'characters/explorer-stumble-2': explorerStumble2,
  'characters/explorer-stumble-3': explorerStumble3,
  'characters/explorer-stumble-4': explorerStumble4,
  'characters/explorer-stumble-5': explorerStumble5,
  'characters/explorer-stumble-6': explorerStumble6,
  'characters/golem-run-1': golemRun1,
  'characters/golem-run-2': golemRun2,
  'characters/golem-run-3': golemRun3,
  'characters/golem-run-4': golemRun4,
  'characters/golem-run-5': golemRun5,
  'characters/golem-run-6': golemRun6,
  'characters/juni-fall-1': juniFall1,
  'characters/juni-fall-2': juniFall2,
  'characters/juni-fall-3': juniFall3,
  'characters/juni-fall-4': juniFall4,
  'characters/juni-fall-5': juniFall5,
  'characters/juni-fall-6': juniFall6,
  'characters/juni-hero': juniHero,
  'characters/juni-jump-1': juniJump1,
  'characters/juni-jump-2': juniJump2,
  'characters/juni-jump-3': juniJump3,
  'characters/juni-jump-4': juniJump4,
  'characters/juni-jump-5': juniJump5,
  'characters/juni-jump-6': juniJump6,
  'characters/juni-run-17': juniRun17,
  'characters/juni-run-18': juniRun18,
  'characters/juni-run-19': juniRun19,
  'characters/juni-run-20': juniRun20,
  'characters/juni-run-22': juniRun22,
  'characters/juni-run-23': juniRun23,
  'characters/juni-run-24': juniRun24,
  'characters/juni-run-25': juniRun25,
  'characters/juni-slide-1': juniSlide1,
  'characters/juni-slide-2': juniSlide2,
  'characters/juni-slide-3': juniSlide3,
  'characters/juni-slide-4': juniSlide4,
  'characters/juni-slide-5': juniSlide5,
  'characters/juni-slide-6': juniSlide6,
  'characters/nova-fall-1': novaFall1,
  'characters/nova-fall-2': novaFall2,
  'characters/nova-fall-3': novaFall3,
  'characters/nova-fall-4': novaFall4,
  'characters/nova-fall-5': novaFall5,
  'characters/nova-fall-6': novaFall6,
  'characters/nova-hero': novaHero,
  'characters/nova-jump-1': novaJump1,
  'characters/nova-jump-2': novaJump2,
  'characters/nova-jump-3': novaJump3,
  'characters/nova-jump-4': novaJump4,
  'characters/nova-jump-5': novaJump5,
  'characters/nova-jump-6': novaJump6,
  'characters/nova-run-2': novaRun2,
  'characters/nova-run-3': novaRun3,
  'characters/nova-run-4': novaRun4,
  'characters/nova-run-5': novaRun5,
  'characters/nova-run-6': novaRun6,
  'characters/nova-run-7': novaRun7,
  'characters/nova-run-8': novaRun8,
  'characters/nova-run-9': novaRun9,
  'characters/nova-run-10': novaRun10,
  'characters/nova-run-11': novaRun11,
  'characters/nova-run-12': novaRun12,
  'characters/nova-run-13': novaRun13,
  'characters/nova-run-14': novaRun14,
  'characters/nova-run-15': novaRun15,
  'characters/nova-run-16': novaRun16,
  'characters/nova-slide-1': novaSlide1,
  'characters/nova-slide-2': novaSlide2,
  'characters/nova-slide-3': novaSlide3,
  'characters/nova-slide-4': novaSlide4,
  'characters/nova-slide-5': novaSlide5,
  'characters/nova-slide-6': novaSlide6,
};
