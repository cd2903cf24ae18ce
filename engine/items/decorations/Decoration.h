#pragma once

#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/game/Twin.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/items/AquariumItem.h"
#include "engine/items/decorations/Falling.h"
#include "engine/items/scattered/CarpetHost.h"
#include "platform/physics/Contacts.h"
#include "platform/scene/Transform.h"

#include <functional>
#include <vector>

namespace Shoalcore {

struct DecoBaseData;

// Base of all decorations. Those with a rigid body can fall: see Falling.
class Decoration : public AquariumItem,
                   public CarpetHost,
                   public virtual IDecoration,
                   public platform::ContactListener {
public:
    IConnectorDecoration* gfxDecoration() const override { return gfxDecoration_; }
    void SetGfxDecoration(IConnectorDecoration* twin) override { gfxDecoration_ = twin; }
    const std::string& identifier() const override { return identifier_; }
    bool IsPlant() const override { return false; }
    bool IsBubble() const override { return false; }
    float size() const override { return size_; }

    platform::Vector3 Position() const override { return Transform().Position(); }
    platform::Quaternion Rotation() const override { return Transform().Rotation(); }
    void SetPosition(platform::Vector3 position) override;
    void SetRotation(platform::Quaternion rotation) override;
    void AddEulerAngles(platform::Vector3 degrees) override;
    void DragFinished() override {}
    void SetValidPositionAndRotation(platform::Vector3 position, platform::Quaternion rotation) override;
    void FixPosition() override;
    void UnfixPosition() override;
    void FindPlaceAndFixPosition() override;
    bool Hangs() const override;
    bool LetSink() override;
    bool WaitAboveGround(const IsSeenAt& isSeen) override;
    AutoPlaced PlaceForAutoDeco(platform::Scene& physics, const AutoPlacement& how, MyRandom& random) override;

    void SetSelected(bool selected) override;
    void SetHighlited(float amount) override;
    void SetAsMissionMarker() override;
    void SetSickness(float) override {}
    void ApplyMossSettings() override {}
    void ApplyOverrideMossSettings(const MossData*, float, const MossData*, float) override {}
    void AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random) override;
    bool CanBeOvergrownByScattered() const override { return false; }

    void PlaceRoots() override {}
    void FreezeMotion(bool) override {}
    void PlaceOnTop() override {}

    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnContactBegin(const platform::Contact& contact) override { Touch(contact); }
    void OnContactStay(const platform::Contact& contact) override { Touch(contact); }

protected:
    Decoration();

    void SetIdentifier(std::string identifier) { identifier_ = std::move(identifier); }
    void KeepSize(float size) { size_ = size; }
    void ReportMove(platform::Vector3 move) const; // to the game
    bool Selected() const { return selected_; }
    void SetSelectedFlag(bool selected) { selected_ = selected; }
    // Turns the decoration and moves it a step towards `position`, but keeps it inside the tank. Plants take exactly
    // the given pose.
    virtual void PlaceInsideBorders(platform::Vector3 position, platform::Quaternion rotation);
    virtual bool IsPolledForSickness() const { return true; }

    void PlaceAfterLoadFinished(std::optional<platform::Vector3> position,
                                std::optional<platform::Quaternion> rotation) override;
    void JoinAquarium(IAquarium& aquarium) override;
    void Disconnect() override;
    void DestroyComponents() override;
    std::optional<BrushHit> CastBrush(const platform::Ray& ray) const override;
    std::unique_ptr<CarpetGround> MakeGround() const override { return nullptr; }

private:
    friend class Falling;

    void Touch(const platform::Contact& contact);
    void GrowAnew();
    void ForMaterials(const std::function<void(platform::Material&)>& change);
    // True for things on a stem or foot of their own, such as sea fans: they don't turn as they fall, except while a
    // tank is filled automatically.
    virtual bool StandsOnItsStem() const { return false; }
    virtual bool StandsUpright() const { return false; } // the record's placeUpright
    platform::Vector3 WayInside(const IAquarium& tank, platform::Vector3 position, platform::Quaternion rotation) const;
    platform::Vector3 WayIntoCylinder(const platform::Box& water, platform::Vector3 position,
                                      platform::Quaternion rotation) const;

    Twin<IConnectorDecoration> gfxDecoration_;
    std::string identifier_;
    float size_ = 1, highlited_ = 0;
    bool selected_ = false;
    Falling falling_;
};

// Bounding box of all colliders. The decoration must have at least one.
platform::Box SolidBounds(const IDecoration& thing);

} // namespace Shoalcore
