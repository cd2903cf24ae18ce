#pragma once

#include <vector>

#include "engine/maths/Bezier.h"
#include "engine/species/addons/AddOnBuilder.h"

namespace Shoalcore {

// Builds both lips of a mouth, in columns from the corner, where the jaws meet, to the middle of the body. Inside each
// kind of mouth goes on its own way.
class MouthBuilder : protected AddOnBuilder {
protected:
    // Half of the mouth as its plane has it.
    struct Jaw {
        BoneHint hint = BoneHint::None;
        const Bezier* lip = nullptr; // its profile
        int rows = 0;                // between the jaw line and the edge of the lip
        float lipHeight = 0;
        platform::Vector2 exit; // the end of the jaw line
        float normalSign = 1;
        std::vector<int> jawLine;  // vertices, by column
        std::vector<int> previous; // those of the last column, from the jaw line to the edge
        FCResultVertexData edge;   // of the present column
    };

    MouthBuilder(const BodyEnhancementData& addOn, MeshCreationData& mesh, N_FishSkinnerBase& skinner, BodyPlane plane)
        : AddOnBuilder(addOn, mesh, skinner, plane) {}
    virtual ~MouthBuilder() = default;

    void Build(Seam& seam, int columns);

    // Points for shares of the way from the corner, 0, to the middle, 1.
    virtual platform::Vector2 PointOfJaw(const Jaw& jaw, float way) const = 0;
    virtual platform::Vector2 PointOfMouth(float way) const = 0;
    virtual float WayAt(float column) const = 0; // 0 to 1
    virtual float PowerAt(float way) const = 0;  // how much the jaws pull
    // Where a lip's profile leads from a vertex.
    virtual platform::Vector3 Inwards(platform::Vector3 vertex, float way) const = 0;
    virtual void AddThroat() = 0;
    virtual void AddInside(int column, float way) = 0; // after both lips

    Jaw upper_, lower_;

private:
    void AddJawLine(Jaw& jaw, Seam& seam, int columns, bool isUpper);
    void AddLip(Jaw& jaw, int column, float way, const FCResultVertexData& mouth, bool isUpper);
    void Deform(FCResultVertexData& vertex, const Jaw& jaw, float relativeHeight, float way) const;
    void SmoothMiddle(int firstOfColumn, int firstOfLast);
};

} // namespace Shoalcore
