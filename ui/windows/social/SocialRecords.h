#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowsData.h"

#include <memory>
#include <string>
#include <vector>

// What the windows of this folder are opened with.
namespace kt7 {

class Aquarium;
class EditAquariumEncapsulation;
class FriendAquariumEncapsulation;
class GameBase;
class IUIContext;
struct Choices;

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

// What another player shows; see ChoiceWindow.
struct PublishedAquariumsWindow {
    static constexpr auto Type = ModalWindowTypes::PublishedAquariums_UnusedNow_DummyInUI;
    std::vector<std::shared_ptr<FriendAquariumEncapsulation>> Aquariums;
    std::shared_ptr<FriendAquariumEncapsulation> Visited; // one of them, or none
    Choices All(const IUIContext& uiContext) const;
};

// What the window of codes remembers
struct ModalWindowSocialSessionData final : IWindowSessionData {
    explicit ModalWindowSocialSessionData(std::string serverId) : ServerId(std::move(serverId)) {}
    std::string ServerId; // of the tank visited last
};

} // namespace kt7
