#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowsData.h"

#include <memory>
#include <string>
#include <vector>

// Records with which the windows of this folder are opened.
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
    std::shared_ptr<std::string> Code; // of the tank to visit; the window changes it
};

struct PublishWindow {
    static constexpr auto Type = ModalWindowTypes::PublishAquariums;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<Aquarium> InitialSelection; // may be null
};

struct PublicationWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedPublishedAquariumInfo;
    std::shared_ptr<EditAquariumEncapsulation> Aquarium;
};

// Data for the choice among the tanks that another player has published; see ChoiceWindow.
struct PublishedAquariumsWindow {
    static constexpr auto Type = ModalWindowTypes::PublishedAquariums_UnusedNow_DummyInUI;
    std::vector<std::shared_ptr<FriendAquariumEncapsulation>> Aquariums;
    std::shared_ptr<FriendAquariumEncapsulation> Visited; // one of Aquariums, or null
    Choices All(const IUIContext& uiContext) const;
};

// What the window for visiting a tank by its code remembers until it is opened again.
struct ModalWindowSocialSessionData final : IWindowSessionData {
    explicit ModalWindowSocialSessionData(std::string serverId) : ServerId(std::move(serverId)) {}
    std::string ServerId; // the code that was entered last, or that of the last opened link
};

} // namespace kt7
