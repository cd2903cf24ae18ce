#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/TextLayout.h"

#include <unordered_map>
#include <vector>

namespace platform {

// Places the active children of its object. Without Control… a child keeps its size; with it, it gets its preferred
// one, shrunk towards its smallest when space is short. Free space goes to the flexible ones, with Expand… to all
// equally.
class LayoutGroup : public Component {
public:
    Vector4 Padding() const { return padding_; } // left, bottom, right, top
    void SetPadding(Vector4 padding) { padding_ = padding, Changed(); }

    // For the layout pass: what it wants along an axis, and placing the children there.
    virtual float Preferred(Axis axis) const = 0;
    virtual float Smallest(Axis axis) const { return Preferred(axis); }
    virtual void Arrange(Axis axis) = 0;
    virtual float Scales() const { return 0; } // another number when scales that it follows have changed
    // The present length of a child; of one that this group has given another one, the length before.
    float OwnLength(const RectTransform& child, Axis axis) const;

protected:
    void Switched(bool on) override;
    void Changed();
    std::vector<RectTransform*> Items() const; // active children that don't ignore layouts
    void Give(RectTransform& child, Axis axis, float length);

    Vector4 padding_;

private:
    struct Given {
        float Own, Now;
    };
    std::unordered_map<uint64_t, Given> given_[2]; // by axis and child
};

// Children side by side, or one below the other.
class LineGroup : public LayoutGroup {
public:
    float Spacing() const { return spacing_; }
    void SetSpacing(float spacing) { spacing_ = spacing, Changed(); }
    void SetControlWidth(bool on) { controlWidth_ = on, Changed(); }
    void SetControlHeight(bool on) { controlHeight_ = on, Changed(); }
    void SetExpandWidth(bool on) { expandWidth_ = on, Changed(); }
    void SetScaleChildren(bool on) { scaleChildren_ = on, Changed(); } // sizes count times local scale

    float Preferred(Axis axis) const override;
    float Smallest(Axis axis) const override;
    void Arrange(Axis axis) override;
    float Scales() const override;
    static void Describe(Fields<LineGroup>& fields);

protected:
    explicit LineGroup(Axis along) : along_(along) {}

private:
    float Sum(Axis axis, bool smallest) const;

    Axis along_;
    float spacing_ = 0;
    TextAnchors childAnchor_ = TextAnchors::UpperLeft;
    bool controlWidth_ = false, controlHeight_ = false, expandWidth_ = false, expandHeight_ = false,
         scaleChildren_ = false;
};

class HorizontalGroup : public LineGroup {
public:
    HorizontalGroup() : LineGroup(Axis::Horizontal) {}
    static void Describe(Fields<HorizontalGroup>& fields);
};

class VerticalGroup : public LineGroup {
public:
    VerticalGroup() : LineGroup(Axis::Vertical) {}
    static void Describe(Fields<VerticalGroup>& fields);
};

// Cells of one size, row by row from the upper left.
class GridGroup : public LayoutGroup {
public:
    Vector2 CellSize() const { return cellSize_; }
    void SetCellSize(Vector2 size) { cellSize_ = size, Changed(); }
    Vector2 Spacing() const { return spacing_; }
    void SetSpacing(Vector2 spacing) { spacing_ = spacing, Changed(); }
    int Columns() const { return columns_; } // 0: as many as fit

    float Preferred(Axis axis) const override;
    void Arrange(Axis axis) override;
    static void Describe(Fields<GridGroup>& fields);

private:
    int UsedColumns() const;

    Vector2 cellSize_{100, 100}, spacing_;
    int columns_ = 0;
};

// What an object wants of the group around it.
class LayoutItem : public Component {
public:
    Vector2 MinSize() const { return minSize_; }
    void SetMinSize(Vector2 size) { minSize_ = size, Changed(); }
    Vector2 PreferredSize() const { return preferredSize_; } // negative: whatever the other components say
    void SetPreferredSize(Vector2 size) { preferredSize_ = size, Changed(); }
    Vector2 Flexible() const { return flexible_; } // its shares of free space
    void SetFlexible(Vector2 shares) { flexible_ = shares, Changed(); }
    bool Ignore() const { return ignore_; } // groups leave it out
    void SetIgnore(bool ignore) { ignore_ = ignore, Changed(); }
    static void Describe(Fields<LayoutItem>& fields);

protected:
    void Switched(bool on) override;

private:
    void Changed();

    Vector2 minSize_, preferredSize_{-1, -1}, flexible_;
    bool ignore_ = false;
};

// Gives its object the preferred size.
class SizeFitter : public Component {
public:
    bool FitWidth() const { return fitWidth_; }
    void SetFitWidth(bool fit);
    bool FitHeight() const { return fitHeight_; }
    void SetFitHeight(bool fit);
    static void Describe(Fields<SizeFitter>& fields);

protected:
    void Switched(bool on) override;

private:
    bool fitWidth_ = false, fitHeight_ = false;
};

// Keeps width ÷ height, as large as fits inside the parent, or just covering it.
class AspectFitter : public Component {
public:
    float Ratio() const { return ratio_; }
    void SetRatio(float ratio);
    bool Cover() const { return cover_; }
    static void Describe(Fields<AspectFitter>& fields);

protected:
    void Switched(bool on) override;

private:
    float ratio_ = 1;
    bool cover_ = false;
};

// The largest that the components of its object state, else its present size.
float PreferredSize(const RectTransform& rect, Axis axis);

} // namespace platform
