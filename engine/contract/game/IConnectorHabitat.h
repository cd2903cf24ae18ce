#pragma once

#include "engine/contract/game/IConnectorBase.h"
#include "engine/contract/tank/HabitatType.h"
#include "engine/contract/tank/TankEnums.h"
#include "platform/maths/Vector.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Routine.h"

namespace platform {
class Texture2D;
}

namespace Shoalcore {

class IConnectorCreature;
class IHabitat;

class IConnectorHabitat : public virtual IConnectorBase {
public:
    ~IConnectorHabitat() override;

    virtual void SetConnected(IHabitat* habitat) = 0;
    virtual HabitatType GetHabitatType() const = 0;
    virtual int HabitatVersionCode() const = 0; // the variant of a mission's habitat; -1 for ordinary habitats
    virtual bool IsMainHabitat() const = 0;
    virtual HabitatMission GetHabitatMission() const = 0;
    virtual bool IsPolluted() const = 0;

    virtual bool ContainsGarbageItemIdx(int index) const = 0; // false if the player has already collected it
    // Creates the animals over several frames, then calls IHabitat::AllCreaturesAdded.
    virtual platform::Routine CreateCreatures() = 0;
    virtual void GenerationDidFinish() = 0;
    virtual void ReportGenerationProgress(float progress) = 0;

    // The directions of the player's on-screen joysticks, and whether he wants to catch creatures.
    virtual platform::Vector2 GetRotateDir() const = 0;
    virtual platform::Vector3 GetMoveDir() const = 0;
    virtual bool IsCatchMode() const = 0;

    virtual void GarbageItemCollected() = 0;
    virtual void ReportGarbageInFocus(bool inFocus) = 0;
    // Reports how far the diver has caught the creature that he looks at: `progress` goes from 0 to 1. `creature` is
    // null while he looks at none.
    virtual void ReportCatchCreatureState(float progress, IConnectorCreature* creature) = 0;
    virtual void ReportTakePictureInFocus(bool inFocus) = 0;

    virtual void SaveBeforeDestructionOfAllGraphics() = 0;
    virtual bool UsesDynamicThumbnail() const = 0;
    // Takes ownership of the habitat's picture.
    virtual void PersistThumbnail(platform::Ref<platform::Texture2D> thumbnail) = 0;
};

} // namespace Shoalcore
