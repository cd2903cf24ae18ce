#pragma once

#include "game/standins/UIManagerStandIn.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace kt7 {
class IUIContext;
class StartUp;
} // namespace kt7

namespace tests {

// The player of a test, in place of all windows. He answers questions as the test says and writes down, a line each,
// what he was asked, read and heard, and which window opened.
class TappingPlayer final : public kt7::UIManagerStandIn {
public:
    // Makes him the UI manager of a stage, and the one who reads its toasts.
    static std::function<void(kt7::StartUp&)> Sits(std::shared_ptr<TappingPlayer>& seat);

    bool SaysYes = true;
    // Whether the last question closed.
    bool QuestionClosed = true;
    // Chooses a target; none: the player closes the picker.
    std::function<bool(const kt7::SelectAquariumOrHabitat&)> Picks;

    // All lines since the last call, one below the other.
    std::string Read();
    void Write(const std::string& line) { lines_.push_back(line); }

    using UIManagerStandIn::ShowErrorMessage;
    void ShowErrorMessage(const Text& details) override { Write("error: " + Say(details)); }
    void ShowInfoMessage(const Text& details, const kt7::Action<>& onClose,
                         std::optional<kt7::ModalWindowTextOnlyTextOptions>) override;
    void ShowYesNoMessage(const Text& message, const kt7::Action<>& onYes, const kt7::Action<>& onNo,
                          const kt7::Action<>&) override;
    void ShowChooseMessage(const Text& message, const kt7::Action<>& onYes, const kt7::Action<>& onNo, const Text& yes,
                           const Text& no, const kt7::Action<>&, const Text&) override;
    void ShowConfirmationMessage(const Text& message, const kt7::SimpleMonetaryValueStructBased& price,
                                 const kt7::Func<bool>& onYes, const kt7::Action<>& onNo, const Picture&) override;
    void ShowConfirmationMessageIfNeeded(kt7::ConfirmationTypes type, const Text& message,
                                         const kt7::SimpleMonetaryValueStructBased& price, const kt7::Func<bool>& onYes,
                                         const kt7::Action<>& onNo, const Picture&) override;
    void
    ShowMonetaryValueConfirmationWithDetails(const Text& details, const kt7::SimpleMonetaryValueStructBased& sum,
                                             const std::vector<kt7::SimpleMonetaryValueAndComponentType>& components,
                                             const kt7::Func<kt7::Result<kt7::SellResults>>& operation) override;
    void ShowConfirmBuyStorageLevel(int32_t currentLevel, int32_t buyLevel,
                                    const kt7::SimpleMonetaryValueStructBased& price,
                                    const kt7::Func<kt7::Result<kt7::BuyResults>>& buy) override;
    void ShowCloneAquariumMessage(const kt7::SimpleMonetaryValueStructBased& tankCoins,
                                  const kt7::SimpleMonetaryValueStructBased& tankDiamonds,
                                  const kt7::SimpleMonetaryValueStructBased& decorationCoins,
                                  const kt7::SimpleMonetaryValueStructBased& decorationDiamonds,
                                  const kt7::Func<bool>& onClone) override;
    void ShowSelectAquariumOrHabitat(const kt7::SelectAquariumOrHabitat& choice) override;
    void ShowSelectDecorationPrototypeVariant(
        kt7::DecorationPrototype& kind, const kt7::DecorationPrototypeVariantInformation& initial,
        const kt7::DecorationPrototypeVariantInformation* exclusionOrNull,
        const kt7::Func<bool, const kt7::DecorationPrototypeVariantInformation&>& onSelect) override;

    void HandleBuyError(kt7::BuyResults result, const kt7::SimpleMonetaryValueStructBased& price) override;
    void HandleSellError(kt7::SellResults result, const kt7::SimpleMonetaryValueStructBased& price) override;
    void HandleXBreedError(kt7::BuyResults result, kt7::CreaturePrototype&,
                           const kt7::SimpleMonetaryValueStructBased& price) override;
    void HandleBreedError(kt7::BreedResults result, kt7::CreaturePrototype&,
                          const kt7::SimpleMonetaryValueStructBased& price) override;
    void HandleInstantGrowError(kt7::InstantGrowResults result,
                                const kt7::SimpleMonetaryValueStructBased& price) override;
    void HandleRecolorError(kt7::RecolorResults result, const kt7::SimpleMonetaryValueStructBased& price) override;
    void HandlePostalDeliveryError(kt7::PostalDeliveryResults result,
                                   const kt7::SimpleMonetaryValueStructBased& price) override;
    void HandlePlaceStickerError(kt7::PersonalizeResults result,
                                 const kt7::SimpleMonetaryValueStructBased& price) override;
    void HandleMoveToStorageError(kt7::AddResults result, const Text& errorMessage, kt7::Storage*) override;

    void ShowCreaturePrototypeInfoGeneral(kt7::CreaturePrototype&) override { Write("window: kind"); }
    void ShowCreaturePrototypeInfoBreedLibrary(kt7::CreaturePrototype&) override { Write("window: crossed kind"); }
    void ShowCreaturePrototypeInfoCollectionJustBred(kt7::CreatureCollectionMission&) override {
        Write("window: just collected");
    }
    void ShowCreaturePrototypeInfoCollectionBredBefore(kt7::CreatureCollectionMission&) override {
        Write("window: collected before");
    }
    void ShowDetailedSkillOverview(std::optional<kt7::ILogicSkillTypes>) override { Write("window: skills"); }

private:
    static std::string Say(const Text& text);
    static std::string Say(const kt7::SimpleMonetaryValueStructBased& price);
    void Answer(const kt7::Func<bool>& onYes, const kt7::Action<>& onNo);
    template <class TCode>
    void Refuse(TCode code, const kt7::SimpleMonetaryValueStructBased& price);

    std::vector<std::string> lines_;
};

} // namespace tests
