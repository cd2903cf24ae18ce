#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

#include <memory>

namespace platform {

class CanvasPainter;
class CanvasTree;
template <class T>
class Fields;

// What lies below it is drawn over the cameras' pictures. The root canvas fills the screen; those below it draw at
// their place in the tree. One that is off is neither drawn nor touched, with all below it.
class Canvas : public Component {
public:
    Canvas();
    ~Canvas() override;

    // Of root canvases: higher ones cover lower ones. Below another canvas: other than 0 lifts it above (or below) the
    // rest and out of the masks around it.
    int Order() const { return order_; }
    void SetOrder(int order);
    float ScaleFactor() const; // pixels per unit, of the root canvas
    bool IsRoot() const;
    const Canvas& Root() const;

    static void LayoutNow(); // instead of waiting for the frame's layout

    CanvasTree* Shown() const; // for the toolkit: what a root canvas draws

    static void Describe(Fields<Canvas>& fields);
    void OnCreated() override;
    void OnAppPause(bool paused) override;

protected:
    void Switched(bool on) override;
    void TreeChanged() override;

private:
    friend class UiState;

    void FitScreen();

    int order_ = 0;
    Vector2 referenceSize_{960, 540};        // units that always fit the screen
    std::unique_ptr<CanvasPainter> painter_; // of root canvases
};

// A canvas takes touches only with an enabled one.
class GraphicRaycaster : public Component {
public:
    static void Describe(Fields<GraphicRaycaster>& fields);
};

// Holds for its object and all below. An object may carry several: alphas multiply, one "no" is enough.
class CanvasGroup : public Component {
public:
    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha);
    bool BlocksRaycasts() const { return blocksRaycasts_; }
    void SetBlocksRaycasts(bool blocks);
    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable);

    static void Describe(Fields<CanvasGroup>& fields);

protected:
    void Switched(bool on) override;

private:
    float alpha_ = 1;
    bool blocksRaycasts_ = true, interactable_ = true;
};

} // namespace platform
