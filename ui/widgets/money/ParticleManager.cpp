/*
 * Flies particles to the money display and keeps count of how much money is still on its way.
 * EmitMonetaryValue adds an amount to the flying total of its currency, and EmitNow on the
 * returned operation starts the particles and queues what each one is worth. When a particle
 * reaches its attractor, OnArrived takes one share off that queue and lowers the total by it. If
 * no particle can start, the whole amount is subtracted at once, so that the total doesn't stay
 * too high.
 */
#include "ui/widgets/money/ParticleManager.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/windows/IUIManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/managers/IInjectionManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "platform/content/ComponentFields.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace kt7 {

void UIParticleInfo::Describe(platform::Fields<UIParticleInfo>& fields) {
    fields("UIParticle", &UIParticleInfo::UIParticle).Mark("OrSelf");
    fields("CoinPS", &UIParticleInfo::CoinPS);
    fields("DiamondPS", &UIParticleInfo::DiamondPS);
    fields("CoinAttractor", &UIParticleInfo::CoinAttractor);
    fields("DiamondAttractor", &UIParticleInfo::DiamondAttractor);
}
void UIParticleManager::Describe(platform::Fields<UIParticleManager>& fields) {
    fields("UIParticleInfo", &UIParticleManager::UIParticleInfo).Mark("OrSelf");
}

// Set 1 is created from set 0 when it is first asked for, under the same parent. Without a set 0
// the result is null for both indexes, so callers have to check it.
UIParticleInfo* ParticleManagerSettings::Set(int index) {
    platform::Ref<UIParticleInfo>& set = sets_[static_cast<size_t>(index)];
    if (!set && sets_[0])
        set = platform::Instantiate(sets_[0]->Owner(), sets_[0]->Transform().Parent()).Get<UIParticleInfo>();
    return set;
}

// An amount of coins or diamonds that will fly to the money display. It counts as flying from the beginning. If the
// operation is destroyed without having been emitted, the amount is subtracted again.
class ParticleManager::EmitOperation final : public IParticleManagerIEmitOperation {
public:
    // An operation with nothing to fly. It counts as emitted from the start, so neither EmitNow
    // nor the destructor calls the actions, which are empty here.
    EmitOperation() : emitted_(true) {}
    EmitOperation(ParticleManager& manager, bool diamonds, int64_t amount) : amount_(amount) {
        change_ = Fn(&manager, [&manager, diamonds](int64_t by) { manager.Change(diamonds, by); });
        start_ = Fn(&manager, [&manager, diamonds, amount](const platform::RectTransform* from) {
            manager.Start(diamonds, amount, *from);
        });
        change_(amount);
    }
    ~EmitOperation() override {
        if (!emitted_) change_(-amount_);
    }

    bool Emitted() const override { return emitted_; }
    bool EmitNow(const platform::RectTransform& start) override {
        // The flag is set before the start, so a second call starts nothing, and from here on
        // Start and OnArrived do the subtracting instead of the destructor.
        if (!std::exchange(emitted_, true)) start_(&start);
        return true;
    }

private:
    bool emitted_ = false;
    int64_t amount_ = 0;
    Action<int64_t> change_;
    Action<const platform::RectTransform*> start_;
};

// Both are defined here because destroying `uiContext_` needs the complete IUIContext, which the
// header only declares.
ParticleManager::ParticleManager() = default;
ParticleManager::~ParticleManager() = default;

void ParticleManager::InjectionManagerSetCalledOnceOnly() {
    settings_ = InjectionManager()->Get<IParticleManagerSettings>();
    uiContext_ = UIContextImpl::Create(*InjectionManager());
    // The totals must exist before the listeners below are added, since Change dereferences them
    // unchecked.
    for (Kind& kind : kinds_)
        kind.Flying = std::make_unique<WritableObservableObject<int64_t>>(0, uiContext_->ObservableObjectContext());
    if (uiContext_->UIManager())
        uiContext_->UIManager()->ModalWindowCommonHeaderIsShown().Listen(Bind<&ParticleManager::OnHeaderChanged>(this),
                                                                         false);
    // Asking for both sets creates the copy already here, so that the attractors of either set
    // report their arrivals.
    for (const int index : {0, 1}) {
        const UIParticleInfo* const set = settings_->Set(index);
        if (!set) continue;
        for (const bool diamonds : {false, true})
            (diamonds ? set->DiamondAttractor : set->CoinAttractor)
                ->Arrived.Add([this, diamonds, life = CallbackLife().Watch()] {
                    // The lambda holds a bare `this`, so it must do nothing once the manager is
                    // gone.
                    if (life.Alive()) OnArrived(diamonds);
                });
    }
}

std::shared_ptr<IParticleManagerIEmitOperation>
ParticleManager::EmitMonetaryValue(const SimpleMonetaryValueStructBased& value) {
    const bool diamonds = value.Currency == Currencies::Diamond;
    const int64_t amount = value.Amount.ToClamped<int64_t>();
    if (amount <= 0 || (!diamonds && value.Currency != Currencies::Coin)) return std::make_shared<EmitOperation>();
    return std::make_shared<EmitOperation>(*this, diamonds, amount);
}

void ParticleManager::Change(bool diamonds, int64_t amount) {
    WritableObservableObject<int64_t>& flying = *kinds_[diamonds].Flying;
    flying.Set(flying.Get() + amount);
}

// Starts the particles and divides the amount among those that really start: if only a few have room, each of them is
// worth more.
void ParticleManager::Start(bool diamonds, int64_t amount, const platform::RectTransform& start) {
    // `lastSet_` begins at 1, so the first start uses set 0.
    lastSet_ = 1 - lastSet_;
    UIParticleInfo* const set = settings_->Set(lastSet_);
    if (!set) return Change(diamonds, -amount);
    set->UIParticle->SetPosition(start.PointToWorld(platform::Vector3(start.LocalRect().Center())));
    Aim(*set);
    platform::UiParticles& particles = *(diamonds ? set->DiamondPS : set->CoinPS);
    const int before = particles.ParticleCount();
    // The number of particles grows with the square root: an amount of 100 asks for 10 particles,
    // an amount of 10 for 4. The limit is applied before the cast, because the root of a huge
    // amount doesn't fit into an int.
    const double wanted = std::ceil(std::sqrt(static_cast<double>(amount)));
    particles.Emit(static_cast<int>(std::min<double>(wanted, particles.MaxParticles())));
    // Particles of an earlier start may still be flying in this set, so only the increase counts.
    const int count = particles.ParticleCount() - before;
    if (count <= 0) return Change(diamonds, -amount);
    // The remainder goes to the first shares, one each, so that they add up to the amount: 10
    // divided among 4 particles gives 3, 3, 2 and 2.
    for (int i = 0; i < count; ++i) kinds_[diamonds].Shares.push_back(amount / count + (i < amount % count ? 1 : 0));
    if (IConnectionToGfx* const gfx = uiContext_->ConnectionToGfx())
        diamonds ? gfx->UI().ReportDiamondParticlesStart(count) : gfx->UI().ReportCoinParticlesStart(count);
}

// Without a UI manager the targets outside the header are used. A missing target leaves its
// attractor where it is.
void ParticleManager::Aim(const UIParticleInfo& set) const {
    IUIManager* const ui = uiContext_->UIManager();
    const bool inHeader =
        ui && ModalWindowCommonHeaderInfo_ShowTypesExtensions::IsAllShown(ui->ModalWindowCommonHeaderIsShown().Get());
    const ParticleTargets& targets = settings_->Targets();
    const auto aim = [](platform::UiAttractor& attractor, const platform::RectTransform* target) {
        if (target)
            attractor.Transform().SetPosition(target->PointToWorld(platform::Vector3(target->LocalRect().Center())));
    };
    aim(*set.CoinAttractor, inHeader ? targets.Coins : targets.CoinsOutside);
    aim(*set.DiamondAttractor, inHeader ? targets.Diamonds : targets.DiamondsOutside);
}

void ParticleManager::OnHeaderChanged() {
    if (const UIParticleInfo* const set = settings_->Set(lastSet_)) Aim(*set);
}

// The queue belongs to the currency and not to a set, so an arrival takes the oldest share,
// whichever set the particle is from. If the queue is empty, the total stays as it is, but the end
// is still reported.
void ParticleManager::OnArrived(bool diamonds) {
    std::deque<int64_t>& shares = kinds_[diamonds].Shares;
    if (!shares.empty()) {
        const int64_t share = shares.front();
        shares.pop_front();
        Change(diamonds, -share);
    }
    if (IConnectionToGfx* const gfx = uiContext_->ConnectionToGfx())
        diamonds ? gfx->UI().ReportDiamondParticleEnd() : gfx->UI().ReportCoinParticleEnd();
}

} // namespace kt7
