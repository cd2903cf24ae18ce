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

// What lives and stands in a tank, and how to find it by what was touched. It ends what is removed.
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
    void HideDecorations(bool hide); // also those that come later
    // At once: each that still sinks, or only those that nothing bears.
    void SetDecorationsDown();
    void SetDownWhatHangs();
    void LetGoWhatHangs(); // each frame: what others left hanging when they moved sinks, too

    // A kind of decoration that the game knows; or none.
    const IConnectorSimpleDecorationPt* FindPrototype(std::string_view identifier) const;

    // Ends everything, when the tank goes.
    void Disconnect(); // the twins, which must not ask for this tank any more
    void Clear();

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
    bool sinking_ = false; // something did in the last frame, or left
    int letGo_ = 0;        // times in a row
};

} // namespace Shoalcore
