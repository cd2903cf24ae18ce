#pragma once

#include "platform/drawing/Device.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/ui/CanvasTree.h"

#include <memory>
#include <vector>

namespace platform {

// Draws a root canvas: neighbours of one texture and material in one go, with the letters among them. What hasn't
// changed is only drawn again.
class CanvasPainter : public Overlay {
public:
    explicit CanvasPainter(const Canvas& canvas) : canvas_(canvas) {}
    ~CanvasPainter() override;

    CanvasTree& Tree() {
        tree_.Refresh(canvas_);
        return tree_;
    }
    void Draw() override;

private:
    // How an entry of the tree lies in its mesh.
    struct Laid {
        uint32_t Fill = 0, Version = 0; // of the graphic and of its place
        float Alpha = 0;
        CanvasTree::Edges Inside;
        Ref<Texture> Picture, Letters; // at most one of them; batches may have both
        Ref<Material> Look;
        int Shapes = 0;      // masks with a shape around it
        int Step = 0;        // 1 and -1: it is such a mask, begun and ended
        bool Hidden = false; // changes the masks alone
        friend bool operator==(const Laid&, const Laid&) = default;

        // What has no picture of its own goes with any.
        bool GoesWith(const Laid& other) const {
            return (!Picture || !other.Picture || Picture == other.Picture) &&
                   (!Letters || !other.Letters || Letters == other.Letters) && Look == other.Look &&
                   Shapes == other.Shapes && Step == 0 && other.Step == 0;
        }
    };
    struct Batch {
        Laid Like;
        std::vector<int> Triangles;
    };
    // Neighbours on one canvas. They have a mesh of their own, so what changes there leaves the others alone.
    struct Section {
        size_t Begin = 0, End = 0; // entries of the tree
        bool Stale = true;
        std::vector<Batch> Batches;
        Mesh Shape;
    };

    void Refresh();
    void MakeSections();
    void Fill(); // the graphics that were marked
    Laid Find(const CanvasTree::Entry& entry) const;
    void Build(Section& section);
    void Add(const CanvasTree::Entry& entry, const Laid& laid, std::vector<Batch>& batches);
    void Draw(const Section& section, size_t batch) const;

    const Canvas& canvas_;
    CanvasTree tree_;
    std::vector<Laid> laid_; // by the tree's entries
    std::vector<std::unique_ptr<Section>> sections_;
    int treeVersion_ = 0;
    uint32_t contentVersion_ = 0;

    // Of the section that is being built
    std::vector<Vector3> positions_;
    std::vector<Color> colors_;
    std::vector<Vector4> uvs_, edges_, softness_;
};

} // namespace platform
