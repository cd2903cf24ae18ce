#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "contracts/managers/WindowsData.h"

#include <memory>
#include <string>

// What the windows of this folder are opened with.
namespace kt7 {

class Aquarium;
class EditAquariumEncapsulation;
class GameBase;

struct SocialWindow {
    static constexpr auto Type = ModalWindowTypes::Social;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<std::string> Code; // of a tank to visit
};

// What others may visit
struct PublishWindow {
    static constexpr auto Type = ModalWindowTypes::PublishAquariums;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<Aquarium> InitialSelection; // may be none
};

struct PublicationWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedPublishedAquariumInfo;
    std::shared_ptr<EditAquariumEncapsulation> Aquarium;
};

// What the window of codes remembers
struct ModalWindowSocialSessionData final : IWindowSessionData {
    explicit ModalWindowSocialSessionData(std::string serverId) : ServerId(std::move(serverId)) {}
    std::string ServerId; // of the tank visited last
};

} // namespace kt7
