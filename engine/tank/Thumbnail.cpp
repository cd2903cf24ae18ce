#include "engine/base/EngineObjects.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/tank/Aquarium.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/Transform.h"

namespace Shoalcore {

using namespace platform;

namespace {

// Remembers the player's view, the tank's mode and where the player holds a decoration. The destructor restores them.
class KeepView {
public:
    KeepView(Aquarium& tank, IAquariumManager& manager, IAquariumCamera& view)
        : tank_(tank),
          manager_(manager),
          view_(view),
          mode_(tank.Mode()),
          creature_(tank.selectedCreature()),
          decoration_(tank.selectedDecoration()),
          night_(manager.NightMode()),
          orbit_(view.positionData()),
          near_(view.myCamera()->Near()),
          far_(view.myCamera()->Far()),
          fieldOfView_(view.myCamera()->FieldOfView()),
          position_(view.myTransform().Position()),
          rotation_(view.myTransform().Rotation()) {
        if (decoration_) heldAt_ = decoration_->Position(), heldAs_ = decoration_->Rotation();
    }
    KeepView(const KeepView&) = delete;
    KeepView& operator=(const KeepView&) = delete;
    ~KeepView() {
        manager_.HideDirtParticles(false);
        // It fell when the tank left the mode in which it was held.
        if (decoration_ && decoration_->Position() != heldAt_)
            decoration_->SetValidPositionAndRotation(heldAt_, heldAs_);
        tank_.SetMode(mode_);
        view_.SetToPosition(orbit_);
        view_.myCamera()->SetNear(near_);
        view_.myCamera()->SetFar(far_);
        view_.myCamera()->SetFieldOfView(fieldOfView_);
        view_.myTransform().SetPose(position_, rotation_);
        tank_.SetSelectedCreature(creature_);
        tank_.SetSelectedDecoration(decoration_);
        tank_.Algae().Apply();
        if (night_) manager_.SetNightMode(true);
    }

private:
    Aquarium& tank_;
    IAquariumManager& manager_;
    IAquariumCamera& view_;
    AquariumMode mode_;
    ICreature* creature_;
    IDecoration* decoration_;
    bool night_;
    PositionData orbit_;
    float near_, far_, fieldOfView_;
    Vector3 position_, heldAt_;
    Quaternion rotation_, heldAs_;
};

} // namespace

Ref<Texture2D> Aquarium::CreateAndPersistThumbnail(bool returnResult) {
    IAquariumManager* manager = Single<IAquariumManager>();
    IAquariumCamera* view = manager ? manager->aquariumCamera() : nullptr;
    if (!gfxAquarium_ || !view || !view->myCamera()) return nullptr;
    Ref<Texture2D> picture;
    {
        const KeepView keep(*this, *manager, *view);
        SetMode(Kind() == AquariumKind::Round ? AquariumMode::ThumbnailRound : AquariumMode::Thumbnail);
        if (carpets_.IsGrowing()) return nullptr; // the last picture shows the tank better than one without its lawn
        // Ends the night before the tank is cleaned: SetNightMode shows the present algae again.
        if (manager->NightMode()) manager->SetNightMode(false);
        // Shows the tank as if it had been cleaned; only the lime on stones stays.
        const float lime = gfxAquarium_->GetWaterPropertiesRawValue().calcHard * 0.6f;
        const AutoMossDataDefinition moss[] = {{AutoAlgae::GreenMoss(), 0, 0, 0, 0},
                                               {AutoAlgae::CalcMoss(), 0, 0, lime, 0}};
        OverrideMossData(moss, 0);
        manager->HideDirtParticles(true);
        manager->RefreshShadowAfterAquaChange();
        picture = view->RenderThumbnail(*this);
    }
    if (!picture) return nullptr;
    gfxAquarium_->PersistThumbnail(picture);
    return returnResult ? picture : nullptr;
}

} // namespace Shoalcore
