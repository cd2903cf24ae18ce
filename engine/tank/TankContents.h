#pragma once

#include "platform/scene/Ref.h"

#include <memory>
#include <span>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace platform {
class Collider;
}

namespace Shoalcore {

class Aquarium;
class IAquariumItem;
class ICreature;
class IConnectorSimpleDecorationPt;
class IDecoration;

// The creatures and decorations in a tank. Remove also destroys the creature or decoration.
class TankContents {
public:
    explicit TankContents(Aquarium& tank) : tank_(tank) {}

    std::span<ICreature* const> Creatures() const { return creatures_; }
    void Add(ICreature& creature);
    void Remove(ICreature& creature);
    ICreature* CreatureOf(const platform::Collider& collider) const;
    void ClearCreatureBrains();
    ICreature* SelectedCreature() const { return selectedCreature_; }
    void Select(ICreature* creature);

    std::span<IDecoration* const> Decorations() const { return decorations_; }
    std::span<IDecoration* const> Plants() const { return plants_; }
    void Add(IDecoration& decoration);
    void Remove(IDecoration& decoration);
    IAquariumItem* ItemOf(const platform::Collider& collider) const;
    void AddCollider(IAquariumItem& item, platform::Collider& collider);
    void RemoveCollider(platform::Collider& collider);
    IDecoration* SelectedDecoration() const { return selectedDecoration_; }
    void Select(IDecoration* decoration);
    bool HasBubbles() const;
    void FreezePlants(bool freeze);
    void HideDecorations(bool hide); // also hides decorations that are added later
    // Put decorations down at once. SetDownWhatHangs: those that nothing supports any more. SetDecorationsDown: also
    // those that are still sinking. While something loads, what hangs stays, as it may belong on top of that.
    void SetDecorationsDown();
    void SetDownWhatHangs();
    // To be called once a frame: lets decorations sink that nothing supports any more.
    void LetGoWhatHangs();

    const IConnectorSimpleDecorationPt* FindPrototype(std::string_view identifier) const;

    // For the destruction of the tank.
    void Disconnect(); // disconnects the graphics layer, which must not use this tank any more
    void Clear();      // disconnects and destroys everything

private:
    std::vector<IDecoration*> FromTheGroundUp() const;

    Aquarium& tank_;
    std::vector<ICreature*> creatures_;
    std::vector<IDecoration*> decorations_, plants_;
    std::unordered_map<const platform::Collider*, ICreature*> creatureByCollider_;
    std::unordered_map<const platform::Collider*, IAquariumItem*> itemByCollider_;
    ICreature* selectedCreature_ = nullptr;
    IDecoration* selectedDecoration_ = nullptr;
    bool decorationsHidden_ = false;
    bool sinking_ = false; // a decoration was sinking in the last frame, or one was removed
    int letGo_ = 0;        // how many times in a row LetGoWhatHangs has let decorations sink
};

} // namespace Shoalcore
