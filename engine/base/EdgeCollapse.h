#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <cstdint>
#include <queue>
#include <span>
#include <vector>

namespace Shoalcore {

// Simplifies a triangle mesh: collapses the edges whose loss changes its shape least. It never moves or adds points, so
// their normals and texture coordinates stay valid. Any thread may use it.
class EdgeCollapse {
public:
    // With `keepsRim`, the open edges of the surface don't change, so that adjoining meshes still fit. `weights` tells
    // for each point how much the shape matters there; empty: the same everywhere.
    EdgeCollapse(std::span<const platform::Vector3> points, std::span<const int> triangles, bool keepsRim = false,
                 std::span<const float> weights = {});

    // Collapses edges until at most `triangles` triangles are left. Skips edges whose collapse would move the surface
    // by more than `mostMoved`, so more triangles may remain.
    void Reduce(float mostMoved, size_t triangles = 0);
    size_t Count() const { return count_; }
    std::vector<int> Triangles() const; // indices of the given points

private:
    // A quadric error metric: the weighted sum of the squared distances to a set of planes.
    struct Distances {
        double xx = 0, xy = 0, xz = 0, xw = 0, yy = 0, yz = 0, yw = 0, zz = 0, zw = 0, ww = 0, Weight = 0;

        void Add(platform::Vector3 normal, platform::Vector3 point, double weight);
        void Add(const Distances& more);
        double At(platform::Vector3 point) const;
    };
    struct Candidate {
        double Cost;
        int From, To;
        uint32_t Version;                                               // of `From`, when the cost was computed
        friend bool operator<(const Candidate& a, const Candidate& b) { // the cheapest comes first
            return a.Cost != b.Cost ? a.Cost > b.Cost : a.From > b.From;
        }
    };

    // Corner k of triangle t has the number 3 * t + k. A place is a position that one or more points share.
    int PlaceOf(int corner) const { return placeOf_[static_cast<size_t>(corners_[static_cast<size_t>(corner)])]; }
    void FindPlaces();
    void AddRims(bool keepsRim);
    void OfferNext(int place, double afterCost, int afterTo); // adds the next more expensive edge to candidates_
    void Offer(int place);
    int CornerAt(int triangle, int place) const; // the triangle's corner at this place, or -1
    int SurfacesAt(int from, int to) const;      // number of surfaces that meet at this edge, at most 3
    bool MayGo(int from, int to);
    float MovedBy(int from, int to) const; // how far the surface would move
    void Go(int from, int to);             // only after MayGo has returned true for them

    std::vector<platform::Vector3> points_; // by place
    std::vector<int> placeOf_;              // by point
    std::vector<int> corners_;              // point of each corner; -1: its triangle was removed
    std::vector<int> first_, next_;         // linked lists of the corners at each place
    std::vector<Distances> distances_;
    std::vector<uint32_t> version_;   // by place; rises when something changes around it
    std::vector<bool> fixed_, forks_; // forks: more than two surfaces meet at an edge there, as where twigs begin
    std::vector<int> marks_;
    int mark_ = 0;
    std::vector<std::array<int, 2>> moves_; // set by MayGo: which point replaces which
    std::priority_queue<Candidate> candidates_;
    std::vector<int> later_; // places that a larger `mostMoved` may allow to remove
    size_t count_ = 0;
    std::vector<float> moved_; // by place: how far the points that were merged into it have moved
};

} // namespace Shoalcore
