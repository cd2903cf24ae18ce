#pragma once

#include "Colors.h"

#include <filesystem>
#include <functional>
#include <string>

namespace sculpt {

struct Sculpture {
    std::string Name;
    Box Around;                                      // bounding box
    std::function<Clay(Vector3 at, bool fine)> Form; // `fine` adds details that are too small for the mesh
    // Boxes that each contain one convex part of the collider. If there are none, the collider is built from small
    // cells, so that fish and other decorations fit into its gaps.
    std::vector<Box> Pieces = {};
    int Triangles = 6000, Picture = 1024;
    float Moss = 0.5f;
    float Fineness = 190; // number of cells along its longest side, for the conversion to triangles
    std::function<Color(const Spot& spot, Color usual)> Paint = {};
};

// Writes the sculpture's mesh, picture and normal map.
void Cast(const Sculpture& sculpture, const std::filesystem::path& content);

std::vector<Sculpture> SunkenTreasures();
Sculpture SunkenGalleon();
std::vector<Sculpture> CarvedTreasures();
std::vector<Sculpture> Pottery();
std::vector<Sculpture> GardenTreasures();
std::vector<Sculpture> MarbleTreasures();
std::vector<Sculpture> ShoreTreasures();

} // namespace sculpt
