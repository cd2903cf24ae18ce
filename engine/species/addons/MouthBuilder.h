#pragma once

#include <vector>

#include "engine/maths/Bezier.h"
#include "engine/species/addons/AddOnBuilder.h"

namespace Shoalcore {

// Builds both lips of a mouth, in columns from its corner to the middle of the body. Derived classes build the inside.
class MouthBuilder : protected AddOnBuilder {
protected:
    struct Jaw {
        BoneHint hint = BoneHint::None;
        const Bezier* lip = nullptr; // profile of the lip
        int rows = 0;                // between the jaw line and the edge of the lip
        float lipHeight = 0;
        platform::Vector2 exit; // end of the jaw line in the middle of the body, in the coordinates of `plane`
        float normalSign = 1;
        std::vector<int> jawLine;  // its vertices, one per column
        std::vector<int> previous; // vertices of the previous column, from the jaw line to the lip's edge
        FCResultVertexData edge;   // edge of the lip in the present column
    };

    MouthBuilder(const BodyEnhancementData& addOn, MeshCreationData& mesh, N_FishSkinnerBase& skinner, BodyPlane plane)
        : AddOnBuilder(addOn, mesh, skinner, plane) {}
    virtual ~MouthBuilder() = default;

    void Build(Seam& seam, int columns);

    // Each lip reaches from its jaw line, where it joins the skin, to the mouth line, where both lips meet. The
    // functions return the point of these lines at `way`, which runs from the corner (0) to the middle of the body (1).
    virtual platform::Vector2 PointOfJaw(const Jaw& jaw, float way) const = 0;
    virtual platform::Vector2 PointOfMouth(float way) const = 0;
    virtual float WayAt(float column) const = 0; // converts a column, as a share from 0 to 1, to `way`
    virtual float PowerAt(float way) const = 0;  // how much the jaws move vertices
    // Returns the direction into the mouth, along which the lip's profile moves a vertex.
    virtual platform::Vector3 Inwards(platform::Vector3 vertex, float way) const = 0;
    virtual void AddThroat() = 0;
    virtual void AddInside(int column, float way) = 0; // called after both lips of a column

    Jaw upper_, lower_;

private:
    void AddJawLine(Jaw& jaw, Seam& seam, int columns, bool isUpper);
    void AddLip(Jaw& jaw, int column, float way, const FCResultVertexData& mouth, bool isUpper);
    void Deform(FCResultVertexData& vertex, const Jaw& jaw, float relativeHeight, float way) const;
    void SmoothMiddle(int firstOfColumn, int firstOfLast);
};

} // namespace Shoalcore
