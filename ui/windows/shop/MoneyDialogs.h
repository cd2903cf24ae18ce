#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/shop/ShopRecords.h"

#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class EffectV2Base;
class ExchangeOptionV2;
class ExtendedImageAndTextV2_MonetaryValue;
class IParticleManagerIEmitOperation;
class ImageReplacementV2;
class ModalWindowPopupCommonUIV2;
class TextReplacementV2;
class ThumbnailInUIV2;

class ModalWindowExchangeUI final : public ModalWindowUI<ExchangeWindow> {
public:
    ~ModalWindowExchangeUI() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ExchangeOptionV2> ExchangeOption1, ExchangeOption2, ExchangeOption3, ExchangeOption4;
    platform::Ref<TextReplacementV2> TextNoStore;
    static void Describe(platform::Fields<ModalWindowExchangeUI>& fields);

protected:
    void Configure() override;
};

// Shows what the tanks have earned while the game was closed or paused. For watching an advert, the player gets the
// earnings of one more hour.
class ModalWindowOfflineEarningsV2UI final : public ModalWindowUI<OfflineEarningsWindow> {
public:
    ~ModalWindowOfflineEarningsV2UI() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<TextReplacementV2> TextTime;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Coins, GamePoints, CoinsAd, GamePointsAd;
    platform::Ref<ButtonReplacementV2> ButtonClaim, ButtonAd;
    platform::Ref<platform::SceneObject> ObjectAd; // the offer of one more hour
    static void Describe(platform::Fields<ModalWindowOfflineEarningsV2UI>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override;

private:
    void OnAdvertsChanged();
    void AddHour();

    int coinsPerHour_ = 0, pointsPerHour_ = 0;
    std::shared_ptr<IParticleManagerIEmitOperation> flight_;
};

// Advertises another game by the same makers, if there is no other advert.
class ModalWindowInterstitialAdUIV2 final : public ModalWindowUI<InterstitialWindow> {
public:
    ~ModalWindowInterstitialAdUIV2() override;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<TextReplacementV2> TextTime, TextMessage;
    platform::Ref<ThumbnailInUIV2> Thumbnail;
    platform::Ref<ButtonReplacementV2> ButtonAction;

    void OnFrame() override;
    static void Describe(platform::Fields<ModalWindowInterstitialAdUIV2>& fields);

protected:
    void Configure() override;
    void OnClosing() override;
    BackKeyHandlerResults OnBackKeyPressed() override;

private:
    void ShowHead();

    bool timePassed_ = false;
    double startedAt_ = -1; // seconds since the program's start; -1 before the first frame
};

} // namespace kt7
