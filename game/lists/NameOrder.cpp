#include "game/lists/NameOrder.h"

#include "core/engine/IEngineManager.h"
#include "core/texts/Utf16.h"
#include "core/ui/IUIContext.h"
#include "platform/content/BackgroundWork.h"

#include <unicode/ucol.h>

namespace kt7 {

struct NameOrder::Collator {
    explicit Collator(const std::string& language) : Handle(ucol_open(language.c_str(), &Error)) {}
    ~Collator() { ucol_close(Handle); }

    UErrorCode Error = U_ZERO_ERROR;
    UCollator* const Handle; // null if the device has no language data
};

NameOrder::NameOrder(const std::string& language) : language_(language) {}
NameOrder::~NameOrder() = default;

NameOrder& NameOrder::OfDevice(const IUIContext& uiContext) {
    static std::string keptLanguage;
    static std::unique_ptr<NameOrder> kept;
    IEngineUIManager* engine = uiContext.EngineUIManager();
    const std::string language = engine ? engine->GetSystemLanguage() : std::string();
    if (!kept || language != keptLanguage) {
        kept = std::make_unique<NameOrder>(language);
        keptLanguage = language;
    }
    return *kept;
}

void NameOrder::Prepare(const IUIContext& uiContext) {
    // The library keeps what it has read.
    platform::RunOnLoadingThread([language = OfDevice(uiContext).language_] { Collator{language}; });
}

const std::string& NameOrder::KeyOf(const std::string& name) {
    const auto [entry, isNew] = keys_.try_emplace(name);
    std::string& key = entry->second;
    if (!isNew) return key;
    if (!collator_) collator_ = std::make_unique<Collator>(language_);
    if (!collator_->Handle) return key = name;
    const std::u16string text = ToUtf16(name);
    const auto length = static_cast<int32_t>(text.size());
    for (size_t size = text.size() * 4 + 16; key.size() != size;) {
        key.resize(size);
        size = static_cast<size_t>(ucol_getSortKey(collator_->Handle, text.data(), length,
                                                   reinterpret_cast<uint8_t*>(key.data()), static_cast<int32_t>(size)));
        if (size <= key.size()) key.resize(size);
    }
    return key;
}

void NameOrder::Forget() {
    if (keys_.size() > 10'000) keys_.clear();
}

} // namespace kt7
