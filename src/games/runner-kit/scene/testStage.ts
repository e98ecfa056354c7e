import { Box3, type BufferGeometry, type Material, Mesh, type Object3D, PerspectiveCamera } from 'three';

import type { Stage } from './StagedScene';

/** For tests: a stage with its camera, stepped without GL. */
export function watchStage<State>(stage: Stage<State>) {
  const camera = new PerspectiveCamera();
  const used = new Set<BufferGeometry | Material>();
  let t = 0;
  return {
    camera,
    show(state: State, frames = 1): void {
      for (let frame = 0; frame < frames; frame += 1) stage.frame(state, camera, 1 / 60, (t += 1 / 60));
      stage.root.updateMatrixWorld(true);
      stage.root.traverse((object) => object instanceof Mesh && used.add(object.geometry).add(object.material));
    },
    /** The box around what is visible of each shown slot with this name. */
    boxesOf(name: string): Box3[] {
      const slots = stage.root.getObjectsByProperty('name', name).filter(({ visible }) => visible);
      return slots.map(visibleBox);
    },
    /** Disposes of the stage, and counts the geometries and materials of all frames so far that it did not free. */
    leftAfterLeaving(): number {
      const onFreed = ({ target }: { target: BufferGeometry | Material }) => used.delete(target);
      for (const thing of used) (thing as Material).addEventListener('dispose', onFreed);
      stage.dispose();
      return used.size;
    },
  };
}

function visibleBox(slot: Object3D): Box3 {
  const around = new Box3();
  slot.traverseVisible((object) => object instanceof Mesh && around.expandByObject(object, true));
  return around;
}
