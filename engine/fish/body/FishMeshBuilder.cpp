#include "engine/fish/body/FishMeshBuilder.h"

#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/fish/body/BodySection.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

namespace Shoalcore {

using platform::NearlyEqual, platform::Vector2;
using ShcHelper::IsClose;

namespace {

// A part such as an eye, which fills a hole in the skin.
struct Part {
    BodyEnhancementData* data;
    bool isExtension;
    bool isMouth;
    bool opensFront; // its hole goes round the front end of the body, so it has no front edge
};

// Flags: where a row lies on the border of a hole.
enum Case : int {
    None = 0,
    Start = 1,       // nearest to the back
    End = 2,         // nearest to the belly
    LeftBorder = 4,  // in the hole's first column
    RightBorder = 8, // in the hole's last column
    Single = 16      // the hole only touches this column
};

// A place in a column at which the mesh gets a vertex.
struct Row {
    float t;
    int index = -1; // of its vertex; -1: not created yet
    const Part* part = nullptr;
    int border = None;

    bool Is(int flags) const { return (border & flags) != 0; }
};

// The rows at one x of the body. Their t ascends from the back to the belly.
class Column {
public:
    explicit Column(int steps) {
        for (int k = 0; k < steps; ++k) rows_.push_back({static_cast<float>(k) / static_cast<float>(steps - 1)});
    }
    Column() = default;

    int Count() const { return static_cast<int>(rows_.size()); }
    Row& operator[](int i) { return rows_[static_cast<size_t>(i)]; }
    const Row& operator[](int i) const { return rows_[static_cast<size_t>(i)]; }
    auto begin() { return rows_.begin(); }
    auto end() { return rows_.end(); }

    // Adds rows at the edges of a hole. Removes the rows between them, or marks them with `border`.
    void CutHole(float startT, float endT, const Part& part, int border);

    // Returns the index of the first row from `from` on that has the flag `edge`, or else of the last row. A Single row
    // after `from` counts too, since it is both the start and the end of its hole.
    int FindHole(int edge, int from) const {
        for (int p = from; p < Count(); ++p)
            if ((*this)[p].Is(edge) || (p > from && (*this)[p].Is(Single))) return p;
        return Count() - 1;
    }

private:
    int PlaceOf(float t) const {
        int i = 0;
        while (i < Count() - 1 && (*this)[i].t < t && !IsClose((*this)[i].t, t)) ++i;
        return i;
    }
    void Insert(int place, const Row& row) { rows_.insert(rows_.begin() + place, row); }
    void Remove(int first, int end) { rows_.erase(rows_.begin() + first, rows_.begin() + end); }

    std::vector<Row> rows_;
};

void Column::CutHole(float startT, float endT, const Part& part, int border) {
    if (startT < 0 && endT > 1) return rows_.clear();
    if (rows_.empty() || startT > 1 || endT < 0) return;
    if (IsClose(startT, 0)) startT = 0;
    if (IsClose(endT, 1)) endT = 1;
    if (NearlyEqual(startT, endT)) {
        if (startT < 0) return;
        const int i = PlaceOf(startT);
        Insert(i, {startT, -1, &part, border | Single});
        if (i + 1 < Count() && NearlyEqual((*this)[i + 1].t, startT)) Remove(i + 1, i + 2);
        return;
    }
    const int first = startT < 0 ? 0 : PlaceOf(startT);
    int last = endT > 1 ? Count() - 1 : PlaceOf(endT);
    if (last > first) {
        if (border == None || startT < 0) {
            Remove(first, last + (NearlyEqual((*this)[last].t, endT) ? 1 : 0));
            last = first;
        } else { // a column at the border of the hole keeps its rows
            for (int i = first; i < last; ++i) (*this)[i].part = &part, (*this)[i].border = border;
            if (NearlyEqual((*this)[first].t, startT)) Remove(first, first + 1), --last;
            if (NearlyEqual((*this)[last].t, endT)) Remove(last, last + 1);
        }
    }
    if (endT <= 1) Insert(last, {endT, -1, &part, border | End});
    if (startT >= 0) Insert(first, {startT, -1, &part, border | Start});
}

// Adds the triangles between two columns, in strips beside the holes.
class Strips {
public:
    Strips(MeshCreationData& mesh, const Column& before, const Column& now) : mesh_(mesh), before_(before), now_(now) {}

    void Fill() {
        if (before_.Count() == 0 || now_.Count() == 0) return;
        int beforeEnd = -1, nowEnd = -1;
        do {
            int nowStart = nowEnd == -1 ? 0 : now_[nowEnd].Is(Single) ? nowEnd : nowEnd + 1;
            const Part* part = now_[nowStart].part;
            if (nowStart == 0 && now_[0].Is(Start) && !(part && part->isExtension)) nowStart = 1;
            const int beforeStart = beforeEnd + 1;
            beforeEnd = before_.FindHole(Start, beforeStart);
            nowEnd = now_.FindHole(Start, nowStart);
            // Skip a hole that ended in the previous column or only begins in this one: it isn't between both columns.
            if (before_[beforeEnd].Is(RightBorder)) beforeEnd = before_.FindHole(Start, beforeEnd + 1);
            if (now_[nowEnd].Is(LeftBorder)) nowEnd = now_.FindHole(Start, nowEnd + 1);
            Triangulate(beforeStart, beforeEnd, nowStart, nowEnd);
            if (before_[beforeEnd].Is(LeftBorder)) beforeEnd = before_.FindHole(End, beforeEnd) - 1;
            if (now_[nowEnd].Is(RightBorder) && !now_[nowEnd].Is(Single)) nowEnd = now_.FindHole(End, nowEnd) - 1;
        } while (beforeEnd < before_.Count() - 1 && nowEnd < now_.Count() - 1);
    }

private:
    void Triangulate(int p, int pEnd, int c, int cEnd) {
        if (p > pEnd || c > cEnd) return;
        const auto add = [this](int a, int b, int next) { mesh_.AddTriangle(a, b, next); };
        while (p < pEnd && c < cEnd) {
            const Row &before = before_[p], &now = now_[c], &nextBefore = before_[p + 1], &nextNow = now_[c + 1];
            if (nextNow.t - before.t < nextBefore.t - now.t)
                add(before.index, now.index, nextNow.index), ++c;
            else
                add(before.index, now.index, nextBefore.index), ++p;
        }
        for (; p < pEnd; ++p) add(before_[p].index, now_[c].index, before_[p + 1].index);

        // Rows of this column that lie far beyond the hole's corner in the previous column join the hole's border.
        const Row& corner = before_[p];
        int pivot = -1;
        for (; c < cEnd; ++c) {
            const Row &now = now_[c], &next = now_[c + 1];
            const bool last = c + 1 == cEnd;
            Seam* seam = corner.part ? corner.part->data->seam() : nullptr;
            const auto insert = [&](const Row& row, int before) {
                seam->InsertBeforeVertexIdx(before, row.index, mesh_.vertexArray()[static_cast<size_t>(row.index)]);
                pivot = row.index;
            };
            if (pivot >= 0) {
                if (!last) insert(next, pivot);
            } else if (seam && corner.t + 0.1f < next.t) {
                insert(now, corner.index);
                if (last)
                    pivot = -1;
                else
                    insert(next, now.index);
            } else {
                add(corner.index, now.index, next.index);
            }
        }
    }

    MeshCreationData& mesh_;
    const Column &before_, &now_;
};

std::vector<Part> PartsOf(FishMeshBuilderConfig& config) {
    BodyParts& own = config.parts;
    std::vector<Part> parts;
    for (BodyEnhancementData* data : config.allEnhancements) {
        const bool isMouth = data == &own.mouth();
        const bool isExtension = std::any_of(own.extensions.begin(), own.extensions.end(),
                                             [data](const BodyExtensionData& e) { return data == &e; });
        parts.push_back(
            {data, isExtension, isMouth, isMouth && own.sideMouth && own.sideMouth->isEnclosingFirstPoint()});
    }
    return parts;
}

void CutHoles(Column& column, float x, const std::vector<Part>& parts) {
    for (const Part& part : parts) {
        if (!part.data->AffectsXPosition(x)) continue;
        std::optional<HoleRange> hole = part.data->GetTPositions(x);
        if (!hole) continue;
        if (!part.isMouth && !part.isExtension) { // a hole that reaches the back or belly would tear the skin open
            hole->startT = platform::Clamp(hole->startT, 0.02f, 0.98f);
            hole->endT = platform::Clamp(hole->endT, 0.02f, 0.98f);
        }
        int border = None;
        if (NearlyEqual(x, part.data->StartX()) && !part.opensFront)
            border = LeftBorder;
        else if (NearlyEqual(x, part.data->EndX()))
            border = RightBorder;
        column.CutHole(hole->startT, hole->endT, part, border);
    }
}

// For flat fish, whose sticker texture covers both halves of the body: mirrors the texture coordinates of the second
// half.
void SpreadStickers(platform::Mesh& skin) {
    std::vector<Vector2> uvs;
    for (size_t i = 0; i < skin.Positions().size(); ++i) {
        Vector2 uv = skin.Uv(1, i).XYZ().XY();
        if (skin.Positions()[i].z > 0 && uv != FishData::NoOverlayUv) uv.y = 1 - uv.y;
        uvs.push_back(uv);
    }
    skin.SetUvs(1, uvs);
}

} // namespace

platform::Ref<platform::Mesh> FishMeshBuilder::GetMesh(const N_FishRagdollBase& ragdoll) {
    MeshCreationData mesh(config_.modelScale, config_.modelOffset);
    const std::vector<Part> parts = PartsOf(config_);
    const Column plain(config_.baseBodyHeightSteps);
    Column before, now;
    // The scales cover the base of the tail fin on both sides. One more column closes their edge.
    std::vector<float> columns = config_.columnDefinitions;
    columns.push_back(columns.back());
    const BodySection lastColors(fishData_, BodySection::LastColors);
    for (size_t i = 0; i < columns.size(); ++i) {
        const float x = columns[i];
        const bool overTail = i + 2 >= columns.size();
        before = std::move(now);
        now = plain;
        CutHoles(now, x, parts);
        BodySection section(fishData_, x);
        if (i + 2 == columns.size()) section.halfWidth = BodySection(fishData_, 97).halfWidth / 2;
        for (Row& row : now) {
            row.index = mesh.vIdx();
            FCResultVertexData point = constructor_.GetVertexDataXT(section, row.t);
            if (overTail) {
                point.vertex.x += section.ReachOverTail(point.vertex.y);
                point.uv = constructor_.GetVertexDataXT(lastColors, row.t).uv;
            }
            constructor_.CheckBelly(mesh.openBelly, point.vertex, row.index);
            mesh.AddVertex(point, skinner_.GetBoneWeight(point.vertex, BoneHint::None, nullptr, 1));
            Seam* seam = row.part ? row.part->data->seam() : nullptr;
            if (!seam) continue;
            if (row.Is(Start))
                seam->InsertVertexIndexAt0(row.index, point.vertex);
            else if (row.Is(End | LeftBorder))
                seam->AddVertexIndex(row.index, point.vertex);
            else if (row.Is(RightBorder))
                seam->InsertVertexIndexAt0(row.index, point.vertex);
        }
        Strips(mesh, before, now).Fill();
    }
    for (const Part& part : parts) part.data->AddVerticesAndTriangles(mesh, skinner_);
    const platform::Ref<platform::Mesh> skin = mesh.GetMesh(
        ragdoll, fishData_.useGillData() ? &config_.parts.gills().vertexDeltasOpenGill : nullptr, &mesh.openBelly);
    if (fishData_.useTopTextureProjection()) SpreadStickers(*skin);
    return skin;
}

} // namespace Shoalcore
