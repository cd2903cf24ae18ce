#pragma once

#include "contracts/screen/IParticleManager.h"
#include "core/components/ComponentExtensionBaseNoInjection.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/UiParticles.h"

#include <array>
#include <deque>
#include <memory>

namespace kt7 {

class IUIContext;

// A set of particles for flying coins and diamonds, which start at UIParticle.
class UIParticleInfo final : public ComponentExtensionBaseNoInjection {
public:
    platform::Ref<platform::RectTransform> UIParticle;
    platform::Ref<platform::UiParticles> CoinPS, DiamondPS;
    platform::Ref<platform::UiAttractor> CoinAttractor, DiamondAttractor;

    static void Describe(platform::Fields<UIParticleInfo>& fields);
};

// Refers to the scene's set of particles. No template uses it so far.
class UIParticleManager final : public ComponentExtensionBaseNoInjection {
public:
    platform::Ref<kt7::UIParticleInfo> UIParticleInfo;
    static void Describe(platform::Fields<UIParticleManager>& fields);
};

// Where coins and diamonds land.
struct ParticleTargets {
    platform::Ref<platform::RectTransform> Coins, Diamonds; // while the windows' header shows the player's funds
    platform::Ref<platform::RectTransform> CoinsOutside, DiamondsOutside; // at all other times
};

class IParticleManagerSettings : public IManagerSettings {
public:
    // Returns one of two sets of particles; `index` is 0 or 1. The sets are used in turn, so that new particles don't
    // disturb those that are still flying.
    virtual UIParticleInfo* Set(int index) = 0;
    virtual const ParticleTargets& Targets() const = 0;
};

class ParticleManagerSettings final : public ManagerSettingsBase<IParticleManagerSettings> {
public:
    ParticleManagerSettings(platform::Ref<UIParticleInfo> info, ParticleTargets targets)
        : sets_{info, nullptr}, targets_(std::move(targets)) {}

    UIParticleInfo* Set(int index) override; // set 1 is a copy of set 0
    const ParticleTargets& Targets() const override { return targets_; }

private:
    std::array<platform::Ref<UIParticleInfo>, 2> sets_;
    ParticleTargets targets_;
};

class ParticleManager final : public ManagerBase<IParticleManager> {
public:
    ParticleManager();
    ~ParticleManager() override;

    std::shared_ptr<IParticleManagerIEmitOperation>
    EmitMonetaryValue(const SimpleMonetaryValueStructBased& value) override;
    IObservableObject<int64_t>& CoinsFlying() override { return *kinds_[0].Flying; }
    IObservableObject<int64_t>& DiamondsFlying() override { return *kinds_[1].Flying; }

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    class EmitOperation;
    struct Kind {
        std::unique_ptr<WritableObservableObject<int64_t>> Flying; // includes what hasn't started yet
        std::deque<int64_t> Shares;                                // what each flying particle is worth, oldest first
    };

    void Change(bool diamonds, int64_t amount);
    void Start(bool diamonds, int64_t amount, const platform::RectTransform& start);
    void Aim(const UIParticleInfo& set) const;
    void OnHeaderChanged();
    void OnArrived(bool diamonds);

    IParticleManagerSettings* settings_ = nullptr;
    std::unique_ptr<IUIContext> uiContext_;
    std::array<Kind, 2> kinds_; // coins, diamonds
    int lastSet_ = 1;
};

} // namespace kt7
