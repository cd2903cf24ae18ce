#pragma once

#include "platform/drawing/Device.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/ui/CanvasTree.h"

#include <vector>

namespace platform {

// Draws a root canvas: neighbours of one texture and material in one go. What hasn't changed is only drawn again.
class CanvasPainter : public Overlay {
public:
    explicit CanvasPainter(const Canvas& canvas);
    ~CanvasPainter() override;

    CanvasTree& Tree() {
        tree_.Refresh(canvas_);
        return tree_;
    }
    void Draw() override;

private:
    struct Batch {
        Ref<Texture> Picture;
        Ref<Material> Look;
        int Shapes = 0;      // masks with a shape around it
        int Step = 0;        // 1 and -1: it is such a mask, begun and ended
        bool Hidden = false; // changes the masks alone
        int SubMesh = 0;
        std::vector<int> Triangles;
        // What has no picture of its own goes with any.
        bool Fits(const Batch& other) const {
            return (!Picture || !other.Picture || Picture == other.Picture) && Look == other.Look &&
                   Shapes == other.Shapes && Step == 0 && other.Step == 0;
        }
    };
    struct Shown {
        uint32_t Version; // of its transform when it was last laid into the mesh
    };

    bool FillMeshes();
    void Build();
    void Add(const CanvasTree::Entry& entry);

    const Canvas& canvas_;
    CanvasTree tree_;
    std::vector<Shown> shown_; // by the tree's entries
    uint32_t contentVersion_ = 0;

    std::vector<Batch> batches_;
    Mesh mesh_;
    std::vector<Vector3> positions_;
    std::vector<Color> colors_;
    std::vector<Vector4> uvs_, edges_, softness_;
};

} // namespace platform
