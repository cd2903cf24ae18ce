#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/texts/ILocalisationManager.h"

namespace kt7 {

class LocalisationHelperICallbacks {
public:
    virtual ~LocalisationHelperICallbacks() = default;
    virtual void OnLanguageChanged(SupportedLanguages newLanguage) = 0;
};

// Notifies `callbacks` of each change of language for as long as this object lives. Only tests use it so far.
class LocalisationHelper final : public CallbackTarget {
public:
    using ICallbacks = LocalisationHelperICallbacks;

    LocalisationHelper(ILocalisationManager& localisationManager, ICallbacks& callbacks)
        : localisationManager_(localisationManager), callbacks_(callbacks) {
        localisationManager_.RegisterLanguageChangedListener(Bind<&LocalisationHelper::OnLanguageChanged>(this));
    }
    LocalisationHelper(const LocalisationHelper&) = delete;
    ~LocalisationHelper() {
        localisationManager_.UnregisterLanguageChangedListener(Bind<&LocalisationHelper::OnLanguageChanged>(this));
    }

private:
    void OnLanguageChanged(SupportedLanguages newLanguage) { callbacks_.OnLanguageChanged(newLanguage); }

    ILocalisationManager& localisationManager_;
    ICallbacks& callbacks_;
};

} // namespace kt7
