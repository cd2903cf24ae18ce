#include "game/lists/NameOrder.h"

#include "core/engine/IEngineManager.h"
#include "core/texts/Utf16.h"
#include "core/ui/IUIContext.h"

#include <unicode/ucol.h>

namespace kt7 {

struct NameOrder::Collator {
    UCollator* Handle = nullptr;
    ~Collator() { ucol_close(Handle); }
};

NameOrder::NameOrder(const std::string& language) : collator_(std::make_unique<Collator>()) {
    UErrorCode error = U_ZERO_ERROR;
    collator_->Handle = ucol_open(language.c_str(), &error);
}
NameOrder::~NameOrder() = default;

const NameOrder& NameOrder::OfDevice(const IUIContext& uiContext) {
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

std::string NameOrder::KeyOf(const std::string& name) const {
    if (!collator_->Handle) return name; // the device lacks the data of languages
    const std::u16string text = ToUtf16(name);
    const auto length = static_cast<int32_t>(text.size());
    std::string key(text.size() * 4 + 16, '\0');
    for (;;) {
        const int32_t needed =
            ucol_getSortKey(collator_->Handle, text.data(), length, reinterpret_cast<uint8_t*>(key.data()),
                            static_cast<int32_t>(key.size()));
        const bool fits = static_cast<size_t>(needed) <= key.size();
        key.resize(static_cast<size_t>(needed));
        if (fits) return key;
    }
}

} // namespace kt7
