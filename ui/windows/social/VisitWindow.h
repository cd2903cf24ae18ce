#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/social/SocialRecords.h"

#include <string>

namespace kt7 {

class ButtonReplacementV2;
class InputFieldReplacementV2;
class ModalWindowFullscreenCommonUIV2;
class TextReplacementV2;
class ThumbnailInUIV2;

// Lets the player visit tanks of other players, by their code or at random.
class ModalWindowSocialUIV2 final : public ModalWindowUI<SocialWindow> {
public:
    ~ModalWindowSocialUIV2() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<TextReplacementV2> TextInfo, TextNoBackend;
    platform::Ref<InputFieldReplacementV2> InputFieldAquariumId;
    platform::Ref<ButtonReplacementV2> ButtonPaste, ButtonView, ButtonRandom, ButtonFacebook, ButtonPublish;
    platform::Ref<ButtonReplacementV2> ButtonAquariums; // only without a server
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;       // the player's own tank

    void OnFrame() override;
    static void Describe(platform::Fields<ModalWindowSocialUIV2>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return hasBackend_; }
    void OnClosing() override;
    void OnCloseOnly() override;

private:
    bool SetViewId(const std::string& text);
    void ShowField();
    void ShowView();

    bool hasBackend_ = false; // whether there is a server; without one, there are no tanks to visit
};

} // namespace kt7
