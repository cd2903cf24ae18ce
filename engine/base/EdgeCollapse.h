#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <cstdint>
#include <queue>
#include <span>
#include <vector>

namespace Shoalcore {

// Makes a form simpler: it pulls those edges together whose loss changes it least. Only triangles go; the points that
// remain keep their places, and with them all that is told of each. Touches no scene.
class EdgeCollapse {
public:
    // Points that lie in one place, as along the seams of a picture, stay together. An open rim stays as it is when
    // asked, so that neighbours still fit. Weights, by point: how much the form counts there; none: alike everywhere.
    EdgeCollapse(std::span<const platform::Vector3> points, std::span<const int> triangles, bool keepsRim = false,
                 std::span<const float> weights = {});

    // As long as no point that goes was further from what is left than that, and more triangles are left.
    void Reduce(float mostMoved, size_t triangles = 0);
    size_t Count() const { return count_; }
    std::vector<int> Triangles() const; // by the points given

private:
    // The squares of the distances to planes, each by its weight.
    struct Distances {
        double xx = 0, xy = 0, xz = 0, xw = 0, yy = 0, yz = 0, yw = 0, zz = 0, zw = 0, ww = 0, Weight = 0;

        void Add(platform::Vector3 normal, platform::Vector3 point, double weight);
        void Add(const Distances& more);
        double At(platform::Vector3 point) const;
    };
    struct Candidate {
        double Cost;
        int From, To;
        uint32_t Version;                                               // of the surroundings for which this holds
        friend bool operator<(const Candidate& a, const Candidate& b) { // the cheapest comes first
            return a.Cost != b.Cost ? a.Cost > b.Cost : a.From > b.From;
        }
    };

    // Corner 3 * t + k of triangle t; a place is where points coincide.
    int PlaceOf(int corner) const { return placeOf_[static_cast<size_t>(corners_[static_cast<size_t>(corner)])]; }
    void FindPlaces();
    void AddRims(bool keepsRim);
    void OfferNext(int place, double afterCost, int afterTo); // the cheapest way to go after that one
    void Offer(int place);
    int CornerAt(int triangle, int place) const; // below 0: none
    int SurfacesAt(int from, int to) const;      // that meet at an edge: at most 3 are counted
    bool MayGo(int from, int to);
    float MovedBy(int from, int to) const; // after MayGo
    void Go(int from, int to);

    std::vector<platform::Vector3> points_; // by place
    std::vector<int> placeOf_;              // by point
    std::vector<int> corners_;              // the points of the triangles; below 0: gone
    std::vector<int> first_, next_;         // the corners at each place
    std::vector<Distances> distances_;
    std::vector<uint32_t> version_;   // by place; rises when something changes around it
    std::vector<bool> fixed_, forks_; // forks: more than two surfaces meet there, as where twigs begin
    std::vector<int> marks_;
    int mark_ = 0;
    std::vector<std::array<int, 2>> moves_; // which point takes the place of which
    std::priority_queue<Candidate> candidates_;
    std::vector<int> later_; // places that may go as soon as more may move
    size_t count_ = 0;
    std::vector<float> moved_; // by place: how far those that it has taken in were away
};

} // namespace Shoalcore
