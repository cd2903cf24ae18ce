#include "ui/windows/social/SocialRecords.h"

#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GameBase.h"
#include "ui/manager/PlainGame.h"
#include "ui/manager/PlainItems.h"
#include "ui/manager/PlainLists.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent SocialWindow::Plain(const IUIContext& ui) const { return PlainGame::Neighbors(*Game, Code, ui); }
PlainContent PublishWindow::Plain(const IUIContext& ui) const {
    PlainContent content = PlainLists::ToPublish(*Game, ui);
    content.StartAt = static_cast<const ContainerBase*>(InitialSelection.get());
    return content;
}

PlainContent PublicationWindow::Plain(const IUIContext& ui) const { return PlainItems::OfPublication(Aquarium, ui); }

} // namespace kt7
