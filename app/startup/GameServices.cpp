#include "app/startup/GameServices.h"

#include "game/core/StartUp.h"
#include "platform/host/Host.h"
#include "services/adverts/AdManager.h"
#include "services/adverts/LocalAdNetwork.h"
#include "services/purchases/IAPManagerEngineIAP.h"
#include "services/purchases/LocalStore.h"

namespace kt7 {

platform::ExtraOption ServiceArguments::Option() {
    return {"services", "FOLDER", "takes its store and adverts: for trying them out, without money"};
}

ServiceArguments::ServiceArguments(int argc, char** argv) : texts_(argv, argv + argc) {
    std::string folder;
    bool hasData = false;
    for (size_t i = 1; i < texts_.size(); ++i) {
        const std::string& text = texts_[i];
        hasData = hasData || text == "--data" || text.starts_with("--data=");
        if (text.starts_with("--services=")) folder = text.substr(text.find('=') + 1);
        if (text == "--services" && i + 1 < texts_.size()) folder = texts_[i + 1];
    }
    if (!folder.empty() && !hasData) texts_.push_back("--data=" + folder);
    for (std::string& text : texts_) pointers_.push_back(text.data());
}

void UseGameServices(StartUp& startUp) {
    const IUIContext& ui = startUp.UIContext();
    platform::Host& host = platform::Host::Now();
    const std::string folder = host.Option("services").value_or("");
    if (!folder.empty()) host.SetOnline(true);
    startUp.Use<IIAPManager>([&ui, folder] {
        return std::make_shared<IAPManagerEngineIAP>(
            folder.empty() ? nullptr : std::make_shared<LocalStore>(SystemFiles(), folder, ui));
    });
    startUp.Use<IAdManager>([&ui, folder] {
        return std::make_shared<AdManager>(
            folder.empty() ? nullptr : std::make_shared<LocalAdNetwork>(SystemFiles(), folder, ui));
    });
}

} // namespace kt7
